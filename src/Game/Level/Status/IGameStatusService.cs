using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Status;

/// <summary>Watches whether the running level is won or lost.</summary>
public interface IGameStatusService : IService
{
    /// <summary>What must be reached; like the others, none while no level runs.</summary>
    LevelTargetBase? LevelTarget { get; }

    /// <summary>What ends the level.</summary>
    LevelConditionBase? LevelCondition { get; }

    /// <summary>The one mistake that loses the level; many levels forgive all.</summary>
    LevelLoseConditionBase? LevelLoseCondition { get; }

    /// <summary>Begins to watch for what a level asks.</summary>
    void Run(LevelParametersData data);

    /// <summary>All three may finish once more.</summary>
    void Restart();
}
