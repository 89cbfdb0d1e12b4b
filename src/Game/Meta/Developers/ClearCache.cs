namespace Amberlyn.Meta.Developers;

/// <summary>Deletes all saves and settings and ends the game, so that the next start is like the very first one.</summary>
[Cheat]
internal sealed class ClearCache : ICheat
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    public void Execute()
    {
        _playerSaves.DeleteSaves();
        World.Settings.DeleteAll();
        World.Settings.Save();
        World.Host.Desktop.Quit();
    }

    public bool IsAvailable() => true;
}
