namespace Amberlyn.Tutorials;

// A lesson is told as a table: one line a step, one word for whatever is done.
public abstract partial class TutorialBaseState
{
    internal const string TutorialClosed = "TUTORIAL_CLOSED";

    private readonly List<Step> _steps = [];
    private Step? _running;

    /// <summary>A lesson that has ended early answers nothing any more.</summary>
    private bool _isSilent;

    /// <summary>On to the step that is declared after the one in which this is done.</summary>
    protected Action Next => () => Enter(_steps[_steps.IndexOf(_running!) + 1].Name);

    /// <summary>Declares the steps, beginning with <see cref="Root"/>.</summary>
    protected virtual void Script() { }

    protected virtual RootState CreateStateMachine(string stateMachineName)
    {
        Script();
        var machine = new StateMachineBuilder(stateMachineName);
        var root = _steps[0].Declare(machine.State(BaseStates.Root));
        foreach (var step in _steps.Skip(1)) step.Declare(root.State(step.Name));
        return machine.Build();
    }

    /// <summary>What happens as soon as the scene is played.</summary>
    protected Step Root(params Action[] enter) => Step(BaseStates.Root, enter);

    protected Step Step(string name, params Action[] enter)
    {
        var step = new Step(this, name, enter);
        _steps.Add(step);
        return step;
    }

    /// <summary>On to another step. The one that is left still does the rest of its line.</summary>
    protected Action Go(string step) => () => Enter(step);

    protected Action Go(Func<string> step) => () => Enter(step());

    /// <summary>Seconds of real time, also while the game is paused. Nothing comes once the step has been left.</summary>
    protected Action After(float seconds, params Action[] then) => () =>
    {
        var step = _running!;
        Later(seconds, () =>
        {
            if (CurrentStep == step) Run(step, then);
        });
    };

    /// <summary>The same, but it comes in any case, and leads on from where it began.</summary>
    protected Action AfterAll(float seconds, params Action[] then) => () =>
    {
        var step = _running!;
        Later(seconds, () => Run(step, then));
    };

    /// <summary>Ends with the scene.</summary>
    protected static Tween Later(float seconds, Action call, bool real = true) => Scenes.Active.After(seconds, call, real);

    internal void Run(Step step, Action[] actions)
    {
        if (_isSilent) return;
        var outer = _running;
        _running = step;
        foreach (var action in actions)
            if (!_isSilent) action();
        _running = outer;
    }

    /// <summary>What has been learned leads nowhere any more.</summary>
    private void Enter(string step)
    {
        if (!_isOver) _fsm!.Children[0].PushState(step);
    }
}
