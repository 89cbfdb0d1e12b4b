using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Status;

/// <summary>Watches one thing that a level asks for.</summary>
public abstract class LevelStatusBase
{
    [StaticInject] private static GameSystem _gameSystem = null!;

    /// <summary>Comes once, and again after <see cref="Restart"/>.</summary>
    public event Action? FinishedEvent;

    public bool IsFinished { get; private set; }

    protected static GameSystem Game => _gameSystem;

    protected Subscriptions Subscriptions { get; } = new();

    /// <summary>Begins to watch.</summary>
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

    /// <summary>What failed, when the level was lost.</summary>
    public string FailedId => Data.Type.ToString();

    public Identity? FailedIdentity { get; private set; }

    /// <summary>Looks again whether the level is over: what it waits for may have come while nobody was playing.</summary>
    public virtual void Check() { }

    /// <summary>Nobody else comes in. The level ends when the last customer has left.</summary>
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
