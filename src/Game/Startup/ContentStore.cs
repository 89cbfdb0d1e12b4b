namespace Amberlyn.Startup;

/// <summary>Source of the game's content, which is divided into labelled bundles. All methods may throw.</summary>
public interface IContentStore
{
    Task Open();

    bool IsReachable { get; }

    /// <summary>Returns how many bytes of a bundle are still to be downloaded.</summary>
    Task<long> GetBundleSize(string label);

    Task DownloadBundle(string label);

    /// <summary>Deletes a downloaded bundle.</summary>
    void RemoveBundle(string label);
}

/// <summary>Content that is installed with the game, so that there is nothing to download.</summary>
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
