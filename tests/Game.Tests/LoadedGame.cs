using Amberlyn.Data;

namespace Amberlyn.Tests;

/// <summary>A new player's game on the real balance, or on that of another content folder.</summary>
public sealed class LoadedGame : TestGame
{
    private readonly string _dataFolder = TestWorld.MakeFolder();
    private readonly ISpeakers? _speakers;

    public LoadedGame(string? contentFolder = null, ISpeakers? speakers = null)
    {
        _speakers = speakers;
        Begin(contentFolder);
    }

    public IDataService Data => Locator.Resolve<IDataService>()!;

    /// <summary>Ends the game; after some time it goes on with what it has saved, perhaps with other data.</summary>
    public void Restart(TimeSpan away = default, string? contentFolder = null)
    {
        var now = World.Wall.Now + away;
        End();
        Begin(contentFolder, now);
    }

    public override void Dispose()
    {
        End();
        Directory.Delete(_dataFolder, recursive: true);
    }

    private void Begin(string? contentFolder, DateTimeOffset? now = null)
    {
        var world = new TestWorld(_dataFolder, contentFolder: contentFolder, speakers: _speakers);
        world.Wall.Now = now ?? world.Wall.Now;
        Begin(world, () =>
        {
            Data.PreloadGameDataAsync().GetAwaiter().GetResult();
            Data.LoadDataAsync("Default").GetAwaiter().GetResult();
        });
        world.Lines.Clear();
    }
}
