using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Status;

/// <summary>Watches whether the running level is won, over or lost.</summary>
public interface IGameStatusService : IService
{
    /// <summary>Goal that the player must reach to win. Null while no level is running.</summary>
    LevelTargetBase? LevelTarget { get; }

    /// <summary>Limit that ends the level: a number of customers or orders, or a time. Null while no level is running.</summary>
    LevelConditionBase? LevelCondition { get; }

    /// <summary>The mistake that loses the level at once; null in levels that forgive all mistakes.</summary>
    LevelLoseConditionBase? LevelLoseCondition { get; }

    /// <summary>Begins to watch the target, the condition and the lose condition of a level.</summary>
    void Run(LevelParametersData data);

    /// <summary>Lets target, condition and lose condition raise their events again. Called whenever play begins or goes on.</summary>
    void Restart();
}
