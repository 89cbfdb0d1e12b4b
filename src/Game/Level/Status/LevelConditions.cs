using Amberlyn.Level.Customers;

namespace Amberlyn.Level.Status;

/// <summary>So many customers come, and the last of them leaves.</summary>
public sealed class LevelConditionCharacters : LevelConditionBase
{
    public override void Execute() => Subscriptions.Add(Game._CharactersOnScene.Subscribe(_ => Check()));

    public override void Check()
    {
        if (Game.GetCharactersLeft() <= 0) Trigger(isOver: Game.CharactersOnScene <= 0);
    }
}

/// <summary>The time is up, and the last customer has left.</summary>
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
        // An order that is offered in the same frame as the last one comes too late.
        Subscriptions.Hear<UseOrderMessage>(_ => Check());
        Subscriptions.Add(Game._CharacterOrderUsed.Subscribe(served =>
        {
            // An order counts before its coins have been added: without the wait the last one would not help to reach the target.
            if (served > 0) Scenes.Active.After(0, Check);
        }));
    }

    public override void Check()
    {
        if (Game.GetOrderUsedLeft() <= 0) Trigger(isOver: true);
    }
}
