namespace Amberlyn.Level.Status;

/// <summary>A customer leaves without what she wanted.</summary>
public sealed class LevelLoseConditionOrderFailed : LevelLoseConditionBase
{
    public override void Execute() => Subscriptions.Hear<CharacterStateChangedMessage>(message =>
    {
        if (IsFinished || message.State != CharacterState.MoveToGoal) return;
        var customer = message.Character!;
        if (customer.OrderState == OrderStateType.Failed && !customer.Navigation.IsLastChanceUsed) Fail(customer.Identity);
    });
}

/// <summary>Something burns.</summary>
public sealed class LevelLoseConditionProductBroken : LevelLoseConditionBase
{
    public override void Execute() => Subscriptions.Hear<ProductBrokenMessage>(message => Fail(message.Entity?.Identity));
}

/// <summary>Something is thrown away.</summary>
public sealed class LevelLoseConditionProductDropped : LevelLoseConditionBase
{
    public override void Execute() =>
        Subscriptions.Hear<ProductDroppedCompleteMessage>(message => Fail(message.Entity?.Identity));
}
