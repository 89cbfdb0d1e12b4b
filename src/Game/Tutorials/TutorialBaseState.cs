namespace Amberlyn.Tutorials;

/// <summary>A lesson: a small state machine of its own.</summary>
public abstract class TutorialBaseState : StateBuilderData.BuilderState;
