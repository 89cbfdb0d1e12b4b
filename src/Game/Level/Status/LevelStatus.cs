using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Status;

/// <summary>Watches the target, the condition or the lose condition of the running level.</summary>
public abstract class LevelStatusBase
{
    [StaticInject] private static GameSystem _gameSystem = null!;

    /// <summary>
    /// Raised when the target is reached, or the condition or lose condition is met. Raised again only after <see cref="Restart"/>.
    /// </summary>
    public event Action? FinishedEvent;

    public bool IsFinished { get; private set; }

    protected static GameSystem Game => _gameSystem;

    protected Subscriptions Subscriptions { get; } = new();

    public abstract void Execute();

    public void Terminate() => Subscriptions.Dispose();

    public void Restart() => IsFinished = false;

    protected void Finish()
    {
        if (IsFinished) return;
        IsFinished = true;
        FinishedEvent?.Invoke();
    }
}

public abstract class LevelTargetBase : LevelStatusBase
{
    public LevelTargetData Data { get; set; } = new();

    public virtual bool IsSuccess => Game.GetTargetReached(Data) >= Data.Count;

    protected void Follow<T>(Observable<T> number) => Subscriptions.Add(number.Subscribe(_ =>
    {
        if (IsSuccess) Finish();
    }));
}

public abstract class LevelConditionBase : LevelStatusBase
{
    public LevelConditionData Data { get; set; } = new();

    /// <summary>Type of the condition, for messages about a lost level.</summary>
    public string FailedId => Data.Type.ToString();

    public Identity? FailedIdentity { get; private set; }

    /// <summary>Checks whether the level is over. Also called when play goes on, because the condition may have been met in the meantime.</summary>
    public virtual void Check() { }

    /// <summary>Lets the door of the shop close in any case, but ends the level only if <paramref name="isOver"/> is true.</summary>
    protected void Trigger(bool isOver)
    {
        MessageRouter.Publish(new LevelConditionTriggeredMessage());
        if (!isOver) return;
        FailedIdentity = IdentityManager.GetIdentity("UI_GameHUD", "ConditionPanel");
        Finish();
    }

    public override string ToString() => $"(Type={Data.Type}, FailedId={FailedId})";
}

public abstract class LevelLoseConditionBase : LevelStatusBase
{
    public LevelLoseConditionData Data { get; set; } = new();

    public string FailedId => Data.Type.ToString();

    public Identity? FailedIdentity { get; private set; }

    protected void Fail(Identity? by)
    {
        FailedIdentity = by;
        Finish();
    }

    public override string ToString() => $"(Type={Data.Type}, FailedId={FailedId})";
}
