namespace Amberlyn.Level;

/// <summary>Watches whether the running level is won or lost.</summary>
public interface IGameStatusService : IService
{
    /// <summary>What ends the level; none while no level runs.</summary>
    ILevelCondition? LevelCondition { get; }
}

public interface ILevelCondition
{
    /// <summary>What failed, when the level was lost.</summary>
    string FailedId { get; }

    Identity? FailedIdentity { get; }
}
