namespace Amberlyn.Tutorials;

// The methods with which a lesson declares its steps, like a table: one line for each step.
public abstract partial class TutorialBaseState
{
    internal const string TutorialClosed = "TUTORIAL_CLOSED";

    private readonly List<Step> _steps = [];
    private Step? _running;

    /// <summary>Whether the lesson has been given up or removed. It no longer reacts to anything then.</summary>
    private bool _isSilent;

    /// <summary>Enters the step that is declared after the current one.</summary>
    protected Action Next => () => Enter(_steps[_steps.IndexOf(_running!) + 1].Name);

    /// <summary>Declares all steps, the first one with <see cref="Root"/>.</summary>
    protected virtual void Script() { }

    protected virtual RootState CreateStateMachine(string stateMachineName)
    {
        Script();
        var machine = new StateMachineBuilder(stateMachineName);
        var root = _steps[0].Declare(machine.State(BaseStates.Root));
        foreach (var step in _steps.Skip(1)) step.Declare(root.State(step.Name));
        return machine.Build();
    }

    /// <summary>Declares the first step. The lesson begins with it when its scene is ready.</summary>
    protected Step Root(params Action[] enter) => Step(BaseStates.Root, enter);

    protected Step Step(string name, params Action[] enter)
    {
        var step = new Step(this, name, enter);
        _steps.Add(step);
        return step;
    }

    /// <summary>Enters another step. Actions that are listed after this one still run.</summary>
    protected Action Go(string step) => () => Enter(step);

    protected Action Go(Func<string> step) => () => Enter(step());

    /// <summary>Runs actions after some seconds, even if the game is paused, unless the step has been left by then.</summary>
    protected Action After(float seconds, params Action[] then) => () =>
    {
        var step = _running!;
        Later(seconds, () =>
        {
            if (CurrentStep == step) Run(step, then);
        });
    };

    /// <summary>
    /// Like <see cref="After"/>, but runs the actions even if another step has been entered by then. If <see cref="Next"/> is one of the actions, it
    /// leads to the step after the one in which the wait began.
    /// </summary>
    protected Action AfterAll(float seconds, params Action[] then) => () =>
    {
        var step = _running!;
        Later(seconds, () => Run(step, then));
    };

    /// <summary>Calls an action after some seconds, unless the scene has ended by then.</summary>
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

    /// <summary>Enters a step. Does nothing once the player has learned the lesson.</summary>
    private void Enter(string step)
    {
        if (!_isOver) _fsm!.Children[0].PushState(step);
    }
}
