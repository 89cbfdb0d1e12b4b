using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Boosters;

/// <summary>What a booster does in the running level.</summary>
public abstract class LevelBoosterBase
{
    protected Subscriptions Subscriptions { get; } = new();

    public required string Id { get; init; }

    public required BoosterData Config { get; init; }

    public void Apply()
    {
        Apply_Internal();
        MessageRouter.Publish(new BoosterStateChangedMessage(this, LevelBoosterStates.Applied));
    }

    public void Dispose()
    {
        Dispose_Internal();
        Subscriptions.Dispose();
        MessageRouter.Publish(new BoosterStateChangedMessage(this, LevelBoosterStates.Disposed));
    }

    protected virtual void Apply_Internal() { }

    protected virtual void Dispose_Internal() { }
}
