namespace Amberlyn.Engine;

/// <summary>The player's files. Names are relative, with slashes. A write replaces the old file whole or not at all and keeps it as a backup.</summary>
public sealed class DataFolder(string path)
{
    public string Path { get; } = path;

    public bool Exists(string name) => throw new NotImplementedException();

    public byte[]? Read(string name) => throw new NotImplementedException();

    /// <summary>What <see cref="Write"/> last replaced.</summary>
    public byte[]? ReadBackup(string name) => throw new NotImplementedException();

    /// <summary>False, with a line in the log, when the disk refuses; the old file is then untouched.</summary>
    public bool Write(string name, ReadOnlySpan<byte> content) => throw new NotImplementedException();

    public IReadOnlyList<string> List(string folder) => throw new NotImplementedException();

    public void Delete(string name) => throw new NotImplementedException();
}
