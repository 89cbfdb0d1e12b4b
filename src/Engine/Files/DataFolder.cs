namespace Amberlyn.Engine;

/// <summary>
/// The player's files. Names are relative, with slashes. A write replaces the old file whole or not at all, and keeps it as a backup.
/// </summary>
public sealed class DataFolder(string path) : IDisposable
{
    private const string BackupEnding = ".bak";
    private const string UnfinishedEnding = ".new";
    private const string ClaimFile = "InUse";

    /// <summary>Milliseconds before the last attempt to rename a file.</summary>
    private const int LongestWait = 160;

    private Task _lastWrite = Task.CompletedTask;
    private FileStream? _claim;
    private bool _isTaken;

    /// <summary>Somebody wants everything on the disk: who holds something back hands it over now.</summary>
    public event Action? Finishing;

    public string Path { get; } = path;

    /// <summary>Nothing is written any more, and nobody notices: what happens now is only looked at.</summary>
    public bool IsSealed { get; set; }

    /// <summary>Runs before each change on the disk, so that a test can die there.</summary>
    public Action? BeforeChange { get; set; }

    /// <summary>
    /// Keeps all other games out. False while another one has the folder: then nothing is written, or one would undo what the other did.
    /// </summary>
    public bool Claim()
    {
        try
        {
            Directory.CreateDirectory(Path);
            _claim ??= new FileStream(At(ClaimFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            _isTaken = false;
        }
        catch (Exception error) when (IsRefusal(error))
        {
            // In use, as Linux, Windows and macOS say it. Where nobody can write at all there is nothing to keep anybody from.
            _isTaken = error is IOException && (error.HResult & 0xFFFF) is 11 or 32 or 35;
        }
        return !_isTaken;
    }

    /// <summary>Lets the next game in.</summary>
    public void Dispose()
    {
        _claim?.Dispose();
        _claim = null;
    }

    public bool Exists(string name) => File.Exists(At(name)) || File.Exists(At(name) + BackupEnding);

    /// <summary>None when there is no such file, or, with a line in the log, when the disk refuses it.</summary>
    public byte[]? Read(string name) =>
        // A write that was cut off between its two renames has left only the backup.
        ReadFile(File.Exists(At(name)) ? At(name) : At(name) + BackupEnding);

    /// <summary>What <see cref="Write"/> last replaced.</summary>
    public byte[]? ReadBackup(string name) => ReadFile(At(name) + BackupEnding);

    /// <summary>False, with a line in the log, when the disk refuses; the old file is then untouched.</summary>
    public bool Write(string name, ReadOnlySpan<byte> content) => Prepare(name, content) && Replace(name);

    /// <summary>
    /// Does not keep the caller: contents are made and written in the background, one call after the other. The files of one call take
    /// their places when all of them are on the disk, so that a crash or a power cut leaves files that fit together. If the disk refuses
    /// one, none is replaced. Returns false for each file that was not written. One whose content cannot be made does not hold back the
    /// others.
    /// </summary>
    public Task<bool[]> WriteSoon(params IReadOnlyList<(string Name, Func<byte[]?> Content)> files)
    {
        var writing = _lastWrite.ContinueWith(_ =>
        {
            var all = files.Select(file => (file.Name, Content: Make(file.Name, file.Content))).ToArray();
            var made = all.Where(file => file.Content is not null).ToArray();
            var areWritten = made.All(file => Prepare(file.Name, file.Content)) && Replace([.. made.Select(file => file.Name)]);
            if (!areWritten) foreach (var file in made) TryDelete(At(file.Name) + UnfinishedEnding);
            return all.Select(file => areWritten && file.Content is not null).ToArray();
        }, TaskScheduler.Default);
        _lastWrite = writing;
        return writing;
    }

    /// <summary>Waits for all that is to be written; false when the disk needs longer than that.</summary>
    public bool Finish(double seconds = 60)
    {
        Finishing?.Invoke();
        return Task.WaitAny([_lastWrite], TimeSpan.FromSeconds(seconds)) == 0;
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

    /// <summary>With everything in it.</summary>
    public void DeleteFolder(string name)
    {
        if (IsSealed || !Directory.Exists(At(name))) return;
        try
        {
            AllowChange();
            Directory.Delete(At(name), recursive: true);
        }
        catch (Exception error) when (IsRefusal(error))
        {
            Log.Error($"Cannot delete {name}: {error.Message}");
        }
    }

    private string At(string name) => System.IO.Path.Combine(Path, name);

    private static byte[]? Make(string name, Func<byte[]?> content)
    {
        try
        {
            return content();
        }
        catch (Exception error)
        {
            Log.Exception(error, name);
            return null;
        }
    }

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

    /// <summary>Writes the new file beside the old one.</summary>
    private bool Prepare(string name, ReadOnlySpan<byte> content)
    {
        if (IsSealed) return true;
        var file = At(name) + UnfinishedEnding;
        try
        {
            AllowChange();
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
            AllowChange();
            using var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None);
            stream.Write(content);
            // Else a power cut could leave a renamed but empty file.
            stream.Flush(flushToDisk: true);
            return true;
        }
        catch (Exception error) when (IsRefusal(error))
        {
            return Refused(name, error);
        }
    }

    private bool Replace(string name)
    {
        if (IsSealed) return true;
        var file = At(name);
        try
        {
            if (File.Exists(file)) Move(file, file + BackupEnding);
            PutInPlace(file);
            return true;
        }
        catch (Exception error) when (IsRefusal(error))
        {
            return Refused(name, error);
        }
    }

    /// <summary>Replaces all files or none.</summary>
    private bool Replace(string[] names)
    {
        var replaced = names.TakeWhile(Replace).Count();
        if (replaced == names.Length) return true;
        foreach (var name in names.Take(replaced)) PutBack(name);
        return false;
    }

    /// <summary>Undoes <see cref="Replace(string)"/>. The file has no backup until it is written again.</summary>
    private void PutBack(string name)
    {
        var file = At(name);
        if (IsSealed) return;
        try
        {
            if (File.Exists(file + BackupEnding)) Move(file + BackupEnding, file);
            else TryDelete(file);
        }
        catch (Exception error) when (IsRefusal(error))
        {
            Log.Error($"Cannot put {name} back: {error.Message}");
        }
    }

    private bool Refused(string name, Exception error)
    {
        Log.Error($"Cannot write {name}: {error.Message}");
        TryDelete(At(name) + UnfinishedEnding);
        return false;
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
        AllowChange();
        for (var wait = 10; ; wait *= 2)
        {
            try
            {
                File.Move(from, to, overwrite: true);
                return;
            }
            // Windows refuses to rename a file that another program has open. A virus scanner looks at every new file for a moment.
            catch (Exception error) when (OperatingSystem.IsWindows() && IsRefusal(error) && wait <= LongestWait)
            {
                Thread.Sleep(TimeSpan.FromMilliseconds(wait));
            }
        }
    }

    private void TryDelete(string file)
    {
        if (IsSealed || !File.Exists(file)) return;
        try
        {
            AllowChange();
            File.Delete(file);
        }
        catch (Exception error) when (IsRefusal(error))
        {
            Log.Error($"Cannot delete {file}: {error.Message}");
        }
    }

    private void AllowChange()
    {
        if (_isTaken) throw new IOException($"Another game uses {Path}");
        BeforeChange?.Invoke();
    }

    /// <summary>The last is .NET's word for a file that would become larger than the system allows.</summary>
    private static bool IsRefusal(Exception error) => error is IOException or UnauthorizedAccessException or ArgumentOutOfRangeException;
}
