using Amberlyn.Data;

namespace Amberlyn.Tests;

/// <summary>Runs a new player's game with the real data, or with those of another content folder.</summary>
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

    /// <summary>Ends the game and starts it again from its saves, <paramref name="away"/> later and perhaps with other content.</summary>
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
