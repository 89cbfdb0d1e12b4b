namespace Amberlyn.Messages;

public sealed record GameOverMessage(GameState GameState = default);
/// <summary>What was missing at the end of a lost level.</summary>
public sealed record GameConditionFailedMessage(string FailedId = "", Identity? FailedIdentity = null);
/// <summary>A single mistake has lost the level.</summary>
public sealed record GameLoseInfoMessage(LevelLoseConditionType Condition = default, LevelTargetType TargetType = default);
