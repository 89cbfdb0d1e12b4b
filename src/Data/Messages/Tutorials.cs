namespace Amberlyn.Messages;

public sealed record TutorialStepMessage(string Id = "");
public sealed record TutorialCompletedMessage(string Id = "");
public sealed record TutorialDeactivatedMessage(string Id = "");
public sealed record TutorialForceCompleteMessage(string Id = "");
