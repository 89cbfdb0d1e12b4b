namespace Amberlyn.Level.Boosters;

/// <summary>What a booster does in the running level.</summary>
public abstract class LevelBoosterBase;
