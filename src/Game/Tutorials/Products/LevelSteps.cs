namespace Amberlyn.Tutorials.Products;

/// <summary>What a step of a walkthrough waits for. An index of -1 means any copy of a station.</summary>
internal static class LevelSteps
{
    public static Step HandsOn(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityConsumeMessage>(it => it.Success && TutorialBaseState.Is(it.Entity, id, index), then);

    public static Step Ends(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityWorkCompleteMessage>(it => TutorialBaseState.Is(it.Entity, id, index), then);

    /// <summary>The player hands over what a mannequin holds.</summary>
    public static Step Serves(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityUsedMessage>(it => it.Success && TutorialBaseState.Is(it.Entity, id, index), then);

    /// <summary>A customer asks for exactly this.</summary>
    public static Step Orders(this Step step, string order, params Action[] then) => step
        .On<CharacterOrdersShownMessage>(it => it.Orders is [var only] && only == order, then)
        .On<CharacterOrdersShownMessage>(static () => Log.Info("Unexpected order!"));
}
