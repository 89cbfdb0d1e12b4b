namespace Amberlyn.Meta.Developers;

/// <summary>Makes the next start a first start.</summary>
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
