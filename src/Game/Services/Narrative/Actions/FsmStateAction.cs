namespace Amberlyn.Services.Narrative.Actions;

/// <summary>
/// Action that a state of a dialogue carries out. The dialogues of the game, see <see cref="Dialogs"/>, do not need all of the derived
/// classes yet.
/// </summary>
public abstract class FsmStateAction
{
    public bool IsFinished { get; private set; }

    /// <summary>Dialogue that this action belongs to.</summary>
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

    /// <summary>Logs an error and finishes the action: otherwise the dialogue would wait for it forever.</summary>
    protected void Fail(string error)
    {
        Log.Error($"{Fsm.MachineName}, {Fsm.ActiveStateName}: {error}");
        Finish();
    }
}

/// <summary>Holds a node that <see cref="LoadObject"/> has created, for later actions of the dialogue.</summary>
public sealed class FsmGameObject
{
    public Node? Value { get; set; }
}

/// <summary>Base of the actions that are finished at once.</summary>
public abstract class InstantAction : FsmStateAction
{
    protected sealed override void OnEnter()
    {
        Do();
        Finish();
    }

    protected abstract void Do();
}

/// <summary>Base of the actions that change something on the stage. They can wait until its animation has ended.</summary>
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

    /// <summary>
    /// Returns the translation of a term or, without <paramref name="localize"/>, the term itself. If there is no text, finishes the action
    /// with an error and returns null.
    /// </summary>
    protected string? GetText(string term, bool localize)
    {
        if (term == "") Fail("Empty term");
        else if (!localize) return term;
        else if (World.Terms.Translate(Category + term) is { Length: > 0 } text) return text;
        else Fail($"Localized text not found for term: \"{Category}{term}\"");
        return null;
    }
}
