namespace Amberlyn.Tutorials;

/// <summary>What a step of a lesson in a level waits for. An index of -1 means any copy of a station.</summary>
internal static class LevelSteps
{
    public const int Any = -1;

    /// <summary>A station's product goes on to the next one.</summary>
    public static Step HandsOn(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityConsumeMessage>(it => it.Success && TutorialBaseState.Is(it.Entity, id, index), then);

    /// <summary>Whoever hands something on is written down.</summary>
    public static Step Noted(this Step step) => step.On<EntityConsumeMessage>(static it =>
    {
        Log.Warning($"{it.Entity?.Identity}");
        return false;
    });

    public static Step AnyHandsOn(this Step step, params Action[] then) => step.On<EntityConsumeMessage>(static it => it.Success, then);

    public static Step HandsOnProduct(this Step step, string product, params Action[] then) =>
        step.On<EntityConsumeMessage>(it => it.Success && it.ProductId == product, then);

    public static Step Starts(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityWorkStartMessage>(it => TutorialBaseState.Is(it.Entity, id, index), then);

    public static Step Ends(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityWorkCompleteMessage>(it => TutorialBaseState.Is(it.Entity, id, index), then);

    /// <summary>A tap has made a mannequin of the steamer.</summary>
    public static Step Finishes(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityCompleteMessage>(it => TutorialBaseState.Is(it.Entity, id, index), then);

    public static Step Breaks(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityBrokenMessage>(it => TutorialBaseState.Is(it.Entity, id, index), then);

    /// <summary>The player hands over what a mannequin holds.</summary>
    public static Step Serves(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityUsedMessage>(it => it.Success && TutorialBaseState.Is(it.Entity, id, index), then);

    public static Step AnyServes(this Step step, params Action[] then) => step.On<EntityUsedMessage>(static it => it.Success, then);

    /// <summary>A customer has taken it.</summary>
    public static Step Sold(this Step step, string order, params Action[] then) =>
        step.On<CharacterUsedOrderMessage>(it => it.OrderId == order, then);

    /// <summary>Somebody walks out.</summary>
    public static Step Leaves(this Step step, params Action[] then) =>
        step.On<CharacterStateChangedMessage>(static it => it.State == CharacterState.MoveToGoal, then);

    /// <summary>A customer asks for exactly this.</summary>
    public static Step Orders(this Step step, string order, params Action[] then) =>
        step.OrdersWhere(it => it.Orders is [var only] && only == order, then).On<CharacterOrdersShownMessage>(Unexpected);

    /// <summary>A customer asks for this first, and perhaps for more.</summary>
    public static Step OrdersFirst(this Step step, string order, params Action[] then) =>
        step.OrdersWhere(it => it.Orders is [var first, ..] && first == order, then).On<CharacterOrdersShownMessage>(Unexpected);

    /// <summary>A customer asks for this among others.</summary>
    public static Step OrdersAmong(this Step step, string order, params Action[] then) =>
        step.OrdersWhere(it => it.Orders?.Contains(order) == true, then).On<CharacterOrdersShownMessage>(Unexpected);

    /// <summary>Remembers whose order it was, for the bubble that speaks of it.</summary>
    public static Step OrdersWhere(this Step step, Func<CharacterOrdersShownMessage, bool> when, params Action[] then) =>
        step.On<CharacterOrdersShownMessage>(it =>
        {
            if (!when(it)) return false;
            ((LevelLesson)step.Lesson).Customer = it.Character;
            return true;
        }, then);

    public static void Unexpected() => Log.Info("Unexpected order!");
}
