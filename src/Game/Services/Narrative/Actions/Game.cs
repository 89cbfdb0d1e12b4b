using Amberlyn.Level.Customers;

namespace Amberlyn.Services.Narrative.Actions;

public sealed class BlockScreen : InstantAction
{
    public bool Block { get; init; } = true;

    protected override void Do()
    {
        if (Block) ScreenBlocker.Enable();
        else ScreenBlocker.Disable();
    }
}

/// <summary>Stops new customers from coming in, or lets them come again. Works only in a level.</summary>
public sealed class PauseCharacters : InstantAction
{
    [StaticInject] private static CharactersSystem? _charactersSystem = null;

    public bool Pause { get; init; } = true;

    protected override void Do()
    {
        if (_charactersSystem is null) Fail("There are no customers");
        else _charactersSystem.PauseCharacters(Pause);
    }
}

public sealed class StartGame : InstantAction
{
    protected override void Do() => MessageRouter.Publish(new LevelStartMessage());
}

public sealed class ExitGame : InstantAction
{
    protected override void Do() => MessageRouter.Publish(new NarrativeDialogsShownMessage());
}

/// <summary>Ends the dialogue and closes the stage. Every dialogue needs this as its last action.</summary>
public sealed class FinishNarrative : InstantAction
{
    [StaticInject] private static INarrativeService _narrativeService = null!;

    protected override void Do()
    {
        _narrativeService.TryCompleteCurrentNarrative();
        NarrativeBehaviour.Close();
        MessageRouter.Publish(new CloseNarrativeMessage());
    }
}

/// <summary>Waits for a message, then sends an event to the dialogue.</summary>
public abstract class FsmStateActionHandler<T> : FsmStateAction where T : class
{
    private IDisposable? _disposable;

    public string CompleteEvent { get; init; } = "";

    protected sealed override void OnEnter() => _disposable = MessageRouter.Subscribe<T>(_ =>
    {
        // Finish before sending the event: it may lead back to this state and start this action again.
        Finish();
        Fsm.SendEvent(CompleteEvent);
    });

    protected sealed override void OnExit() => _disposable?.Dispose();
}

public sealed class GameStartHandler : FsmStateActionHandler<LevelStartMessage>;

public sealed class NarrativeContinueHandler : FsmStateActionHandler<NarrativeContinueMessage>;

public sealed class NarrativeActionHandler : FsmStateActionHandler<NarrativeActionMessage>;
