namespace Amberlyn.Services.Narrative.Actions;

/// <summary>One thing that a state of a dialogue does. Which of them today's dialogues need stands in <see cref="Dialogs"/>.</summary>
public abstract class FsmStateAction
{
    public bool IsFinished { get; private set; }

    /// <summary>Who runs it.</summary>
    protected DialogueMachine Fsm { get; private set; } = null!;

    public void Enter(DialogueMachine fsm)
    {
        Fsm = fsm;
        IsFinished = false;
        OnEnter();
    }

    public void Update()
    {
        if (!IsFinished) OnUpdate();
    }

    public void Exit() => OnExit();

    protected abstract void OnEnter();

    protected virtual void OnUpdate() { }

    protected virtual void OnExit() { }

    protected void Finish() => IsFinished = true;

    /// <summary>Whatever is wrong, the dialogue goes on: nobody else could end it.</summary>
    protected void Fail(string error)
    {
        Log.Error($"{Fsm.MachineName}, {Fsm.ActiveStateName}: {error}");
        Finish();
    }
}

/// <summary>Something that a dialogue has loaded and speaks of later.</summary>
public sealed class FsmGameObject
{
    public Node? Value { get; set; }
}

/// <summary>Has nothing to wait for.</summary>
public abstract class InstantAction : FsmStateAction
{
    protected sealed override void OnEnter()
    {
        Do();
        Finish();
    }

    protected abstract void Do();
}

/// <summary>Asks the stage for something and waits until it is done.</summary>
public abstract class StageAction : FsmStateAction
{
    private const string Category = "NARRATIVE/";

    public bool WaitAnimation { get; init; } = true;

    protected virtual bool Waits => WaitAnimation;

    protected abstract bool IsComplete { get; }

    protected sealed override void OnEnter()
    {
        Ask();
        if (!Waits) Finish();
    }

    protected sealed override void OnUpdate()
    {
        if (!NarrativeBehaviour.IsInstantiated) Fail("There is no stage");
        else if (IsComplete) Finish();
    }

    protected abstract void Ask();

    /// <summary>The text itself, or what the term of the story says; none, with an error, when there is nothing.</summary>
    protected string? GetText(string term, bool localize)
    {
        if (term == "") Fail("Empty term");
        else if (!localize) return term;
        else if (World.Terms.Translate(Category + term) is { Length: > 0 } text) return text;
        else Fail($"Localized text not found for term: \"{Category}{term}\"");
        return null;
    }
}
