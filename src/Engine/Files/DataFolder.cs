namespace Amberlyn.Engine;

/// <summary>
/// The player's files. Names are relative, with slashes. A write replaces the old file whole or not at all, and keeps it as a backup.
/// </summary>
public sealed class DataFolder(string path)
{
    private const string BackupEnding = ".bak";
    private const string UnfinishedEnding = ".new";

    public string Path { get; } = path;

    /// <summary>Runs before each change on the disk, so that a test can die there.</summary>
    public Action? BeforeChange { get; set; }

    public bool Exists(string name) => File.Exists(At(name)) || File.Exists(At(name) + BackupEnding);

    /// <summary>None when there is no such file, or, with a line in the log, when the disk refuses it.</summary>
    public byte[]? Read(string name) =>
        // A write that was cut off between its two renames has left only the backup.
        ReadFile(File.Exists(At(name)) ? At(name) : At(name) + BackupEnding);

    /// <summary>What <see cref="Write"/> last replaced.</summary>
    public byte[]? ReadBackup(string name) => ReadFile(At(name) + BackupEnding);

    /// <summary>False, with a line in the log, when the disk refuses; the old file is then untouched.</summary>
    public bool Write(string name, ReadOnlySpan<byte> content)
    {
        var file = At(name);
        try
        {
            BeforeChange?.Invoke();
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
            WriteToDisk(file + UnfinishedEnding, content);
            if (File.Exists(file)) Move(file, file + BackupEnding);
            PutInPlace(file);
            return true;
        }
        catch (Exception error) when (IsRefusal(error))
        {
            Log.Error($"Cannot write {name}: {error.Message}");
            TryDelete(file + UnfinishedEnding);
            return false;
        }
    }

    /// <summary>
    /// Takes a damaged file out of use, so that its backup is read in its place, and a second time that one. It stays in the folder
    /// under the new name that is answered; none when the disk refuses.
    /// </summary>
    public string? SetAside(string name)
    {
        var file = File.Exists(At(name)) ? At(name) : At(name) + BackupEnding;
        var number = 1;
        while (File.Exists(At($"{name}.damaged{number}"))) number++;
        try
        {
            Move(file, At($"{name}.damaged{number}"));
            return $"{name}.damaged{number}";
        }
        catch (Exception error) when (IsRefusal(error))
        {
            Log.Error($"Cannot set {name} aside: {error.Message}");
            return null;
        }
    }

    /// <summary>The names of the files directly inside a folder, sorted; backups do not count as files of their own.</summary>
    public IReadOnlyList<string> List(string folder) =>
        !Directory.Exists(At(folder)) ? [] : [.. Directory.EnumerateFiles(At(folder))
            .Select(file => System.IO.Path.GetFileName(file))
            .Select(name => name.EndsWith(BackupEnding, StringComparison.Ordinal) ? name[..^BackupEnding.Length] : name)
            .Where(name => !name.EndsWith(UnfinishedEnding, StringComparison.Ordinal))
            .Distinct()
            .Order(StringComparer.Ordinal)];

    public IReadOnlyList<string> ListFolders(string folder) =>
        !Directory.Exists(At(folder)) ? [] : [.. Directory.EnumerateDirectories(At(folder))
            .Select(path => System.IO.Path.GetFileName(path))
            .Order(StringComparer.Ordinal)];

    /// <summary>With its backup.</summary>
    public void Delete(string name)
    {
        TryDelete(At(name) + UnfinishedEnding);
        TryDelete(At(name) + BackupEnding);
        TryDelete(At(name));
    }

    private string At(string name) => System.IO.Path.Combine(Path, name);

    private static byte[]? ReadFile(string file)
    {
        try
        {
            return File.Exists(file) ? File.ReadAllBytes(file) : null;
        }
        catch (Exception error) when (IsRefusal(error))
        {
            Log.Error($"Cannot read {file}: {error.Message}");
            return null;
        }
    }

    private void WriteToDisk(string file, ReadOnlySpan<byte> content)
    {
        BeforeChange?.Invoke();
        using var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None);
        stream.Write(content);
        // Else a power cut could leave a renamed but empty file.
        stream.Flush(flushToDisk: true);
    }

    private void PutInPlace(string file)
    {
        try
        {
            Move(file + UnfinishedEnding, file);
        }
        catch (Exception error) when (IsRefusal(error) && File.Exists(file + BackupEnding) && !File.Exists(file))
        {
            Move(file + BackupEnding, file);
            throw;
        }
    }

    private void Move(string from, string to)
    {
        BeforeChange?.Invoke();
        File.Move(from, to, overwrite: true);
    }

    private void TryDelete(string file)
    {
        try
        {
            BeforeChange?.Invoke();
            File.Delete(file);
        }
        catch (Exception error) when (IsRefusal(error))
        {
            Log.Error($"Cannot delete {file}: {error.Message}");
        }
    }

    private static bool IsRefusal(Exception error) => error is IOException or UnauthorizedAccessException;
}
