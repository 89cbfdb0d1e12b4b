namespace Amberlyn.Level.Status;

/// <summary>Loses the level when a customer leaves without all her orders, for example because her patience has run out.</summary>
public sealed class LevelLoseConditionOrderFailed : LevelLoseConditionBase
{
    public override void Execute() => Subscriptions.Hear<CharacterStateChangedMessage>(message =>
    {
        if (IsFinished || message.State != CharacterState.MoveToGoal) return;
        var customer = message.Character!;
        if (customer.OrderState == OrderStateType.Failed && !customer.Navigation.IsLastChanceUsed) Fail(customer.Identity);
    });
}

/// <summary>Loses the level when a product burns, unless only the last customers of a won level are still leaving.</summary>
public sealed class LevelLoseConditionProductBroken : LevelLoseConditionBase
{
    public override void Execute() => Subscriptions.Hear<ProductBrokenMessage>(message =>
    {
        if (!Game.IsWonAlready) Fail(message.Entity?.Identity);
    });
}

/// <summary>Loses the level when a product is thrown away, unless only the last customers of a won level are still leaving.</summary>
public sealed class LevelLoseConditionProductDropped : LevelLoseConditionBase
{
    public override void Execute() => Subscriptions.Hear<ProductDroppedCompleteMessage>(message =>
    {
        if (!Game.IsWonAlready) Fail(message.Entity?.Identity);
    });
}
