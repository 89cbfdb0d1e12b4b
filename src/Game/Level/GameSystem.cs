namespace Amberlyn.Level;

/// <summary>The live state of the running level.</summary>
public sealed class GameSystem : IDisposableService
{
    public GameState GameState { get; set; }

    /// <summary>Holds the countdown of a timed level.</summary>
    public bool StopTimer { get; set; }

    // What the level asked for, noted when it is lost.
    public LevelTargetType? CurrentLevelTarget { get; set; }

    public LevelConditionType? CurrentLevelCondition { get; set; }

    public LevelLoseConditionType? CurrentLevelLoseCondition { get; set; }
}
