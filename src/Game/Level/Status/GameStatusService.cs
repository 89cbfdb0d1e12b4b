using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Status;

/// <summary>Watches nothing yet.</summary>
[RegisterSingleton(typeof(IGameStatusService))]
public sealed class GameStatusService : IGameStatusService
{
    public LevelTargetBase? LevelTarget { get; private set; }

    public LevelConditionBase? LevelCondition { get; private set; }

    public LevelLoseConditionBase? LevelLoseCondition { get; private set; }

    public void Run(LevelParametersData data) { }

    public void Restart() { }

    public void Reset() => (LevelTarget, LevelCondition, LevelLoseCondition) = (null, null, null);
}
