namespace Amberlyn.Tutorials;

/// <summary>
/// Lets the steps of a lesson wait for events in the level. Stations with the same id are told apart by their index; -1 means any of them.
/// </summary>
internal static class LevelSteps
{
    public const int Any = -1;

    /// <summary>Waits until this station has passed its product on to another one.</summary>
    public static Step HandsOn(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityConsumeMessage>(it => it.Success && TutorialBaseState.Is(it.Entity, id, index), then);

    /// <summary>Logs the name of each station that tries to pass its product on to another one.</summary>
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

    /// <summary>Waits until a tap has turned this steamer into a mannequin.</summary>
    public static Step Finishes(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityCompleteMessage>(it => TutorialBaseState.Is(it.Entity, id, index), then);

    public static Step Breaks(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityBrokenMessage>(it => TutorialBaseState.Is(it.Entity, id, index), then);

    /// <summary>Waits until the player has given a customer what this mannequin holds.</summary>
    public static Step Serves(this Step step, string id, int index, params Action[] then) =>
        step.On<EntityUsedMessage>(it => it.Success && TutorialBaseState.Is(it.Entity, id, index), then);

    public static Step AnyServes(this Step step, params Action[] then) => step.On<EntityUsedMessage>(static it => it.Success, then);

    /// <summary>Waits until a customer has received this order.</summary>
    public static Step Sold(this Step step, string order, params Action[] then) =>
        step.On<CharacterUsedOrderMessage>(it => it.OrderId == order, then);

    /// <summary>Waits until a customer begins to leave the shop.</summary>
    public static Step Leaves(this Step step, params Action[] then) =>
        step.On<CharacterStateChangedMessage>(static it => it.State == CharacterState.MoveToGoal, then);

    /// <summary>Waits until a customer has this order and no other.</summary>
    public static Step Orders(this Step step, string order, params Action[] then) =>
        step.OrdersWhere(it => it.Orders is [var only] && only == order, then).On<CharacterOrdersShownMessage>(Unexpected);

    /// <summary>Waits until a customer's first order is this one. She may have others, too.</summary>
    public static Step OrdersFirst(this Step step, string order, params Action[] then) =>
        step.OrdersWhere(it => it.Orders is [var first, ..] && first == order, then).On<CharacterOrdersShownMessage>(Unexpected);

    /// <summary>Waits until one of a customer's orders is this one.</summary>
    public static Step OrdersAmong(this Step step, string order, params Action[] then) =>
        step.OrdersWhere(it => it.Orders?.Contains(order) == true, then).On<CharacterOrdersShownMessage>(Unexpected);

    /// <summary>Waits until a customer's orders fulfil the condition. The lesson remembers her, so that bubbles can point at her order.</summary>
    public static Step OrdersWhere(this Step step, Func<CharacterOrdersShownMessage, bool> when, params Action[] then) =>
        step.On<CharacterOrdersShownMessage>(it =>
        {
            if (!when(it)) return false;
            ((LevelLesson)step.Lesson).Customer = it.Character;
            return true;
        }, then);

    public static void Unexpected() => Log.Info("Unexpected order!");
}
