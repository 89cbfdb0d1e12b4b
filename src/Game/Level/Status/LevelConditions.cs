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

/// <summary>So many orders are served: the next one offered ends the level.</summary>
public sealed class LevelConditionOrderUsed : LevelConditionBase
{
    public override void Execute() => Subscriptions.Hear<UseOrderMessage>(_ =>
    {
        if (Game.GetOrderUsedLeft() <= 0) Trigger(isOver: true);
    });
}
