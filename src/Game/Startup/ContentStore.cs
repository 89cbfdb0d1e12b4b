namespace Amberlyn.Startup;

/// <summary>Where the content comes from, by labels. Everything here may fail.</summary>
public interface IContentStore
{
    Task Open();

    /// <summary>Whether there is any connection to where the content comes from.</summary>
    bool IsReachable { get; }

    /// <summary>Bytes that are still to be fetched.</summary>
    Task<long> GetBundleSize(string label);

    Task DownloadBundle(string label);

    /// <summary>Forgets what was fetched.</summary>
    void RemoveBundle(string label);
}

/// <summary>All content comes with the game.</summary>
public sealed class LocalContent : IContentStore
{
    public Task Open() => Directory.Exists(World.Content.Folder)
        ? Task.CompletedTask
        : throw new DirectoryNotFoundException($"The game's content is missing: {World.Content.Folder}");

    public bool IsReachable => true;

    public Task<long> GetBundleSize(string label) => Task.FromResult(0L);

    public Task DownloadBundle(string label) => Task.CompletedTask;

    public void RemoveBundle(string label) { }
}
