using Amberlyn.Level.Customers;

namespace Amberlyn.Level.Status;

/// <summary>Ends the level when all its customers have come and the last one has left.</summary>
public sealed class LevelConditionCharacters : LevelConditionBase
{
    public override void Execute() => Subscriptions.Add(Game._CharactersOnScene.Subscribe(_ => Check()));

    public override void Check()
    {
        if (Game.GetCharactersLeft() <= 0) Trigger(isOver: Game.CharactersOnScene <= 0);
    }
}

/// <summary>Ends the level when the time is up and the last customer has left.</summary>
public sealed class LevelConditionTime : LevelConditionBase
{
    [StaticInject] private static CharactersSystem _charactersSystem = null!;

    public override void Execute()
    {
        Subscriptions.Add(Game._Timer.Subscribe(timer =>
        {
            if (timer > 0) return;
            _charactersSystem.StopCharacters();
            _charactersSystem.ForceMoveToGoalCharacters(keepOrderState: true);
            Check();
        }));
        Subscriptions.Add(Game._CharactersOnScene.Subscribe(_ => Check()));
    }

    public override void Check()
    {
        if (Game.Timer <= 0) Trigger(isOver: Game.CharactersOnScene <= 0);
    }
}

/// <summary>Ends the level when enough orders have been served and paid.</summary>
public sealed class LevelConditionOrderUsed : LevelConditionBase
{
    public override void Execute()
    {
        // If two orders are offered in the same frame and the first one was the level's last, end the level before a customer takes the second. The
        // check below would be too late.
        Subscriptions.Hear<UseOrderMessage>(_ => Check());
        Subscriptions.Add(Game._CharacterOrderUsed.Subscribe(served =>
        {
            // Wait a moment before the check: the order's coins are added after this counter changes, and may still reach the target.
            if (served > 0) Scenes.Active.After(0, Check);
        }));
    }

    public override void Check()
    {
        if (Game.GetOrderUsedLeft() <= 0) Trigger(isOver: true);
    }
}
