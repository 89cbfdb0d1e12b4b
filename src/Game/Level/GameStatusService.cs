namespace Amberlyn.Level;

[RegisterSingleton(typeof(IGameStatusService))]
public sealed class GameStatusService : IGameStatusService
{
    public ILevelCondition? LevelCondition { get; private set; }

    public void Reset() => LevelCondition = null;
}
