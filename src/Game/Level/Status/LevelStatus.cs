using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Status;

/// <summary>Watches one thing that a level asks for.</summary>
public abstract class LevelStatusBase
{
    /// <summary>Comes once, and again after <see cref="Restart"/>.</summary>
    public event Action? FinishedEvent;

    public bool IsFinished { get; private set; }

    /// <summary>Begins to watch.</summary>
    public abstract void Execute();

    public virtual void Terminate() { }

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

    public abstract bool IsSuccess { get; }
}

public abstract class LevelConditionBase : LevelStatusBase
{
    public LevelConditionData Data { get; set; } = new();

    /// <summary>Looks again whether the level is over: what it waits for may have come while nobody was playing.</summary>
    public virtual void Check() { }

    /// <summary>What failed, when the level was lost.</summary>
    public string FailedId { get; protected set; } = "";

    public Identity? FailedIdentity { get; protected set; }
}

public abstract class LevelLoseConditionBase : LevelStatusBase
{
    public LevelLoseConditionData Data { get; set; } = new();

    public string FailedId { get; protected set; } = "";

    public Identity? FailedIdentity { get; protected set; }
}
