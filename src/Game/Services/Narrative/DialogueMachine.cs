using Amberlyn.Services.Narrative.Actions;

namespace Amberlyn.Services.Narrative;

/// <summary>
/// State of a dialogue. All its actions begin together. When all of them have finished, the next state follows. An event can lead to another state
/// before that.
/// </summary>
public sealed record DialogueState(string Name, params IReadOnlyList<FsmStateAction> Actions)
{
    /// <summary>Names of events, each with the state that it leads to.</summary>
    public IReadOnlyDictionary<string, string> Transitions { get; init; } = new Dictionary<string, string>();
}

/// <summary>Plays the states of a dialogue from the first to the last.</summary>
public sealed class DialogueMachine(IReadOnlyList<DialogueState> states) : Component
{
    private const string Top = "Dialogue";

    private RootState? _fsm;

    /// <summary>Names of events that every state reacts to, each with the state that it leads to.</summary>
    public IReadOnlyDictionary<string, string> GlobalTransitions { get; init; } = new Dictionary<string, string>();

    public string MachineName { get; set; } = "";

    public bool IsStarted => _fsm is not null;

    public string ActiveStateName => _fsm?.CurrentState.Name ?? "";

    public void Begin()
    {
        var builder = new StateMachineBuilder(MachineName);
        var top = builder.State(Top).Enter(state => state.PushState(states[0].Name));
        foreach (var (name, target) in GlobalTransitions) top.Event(name, state => state.PushState(target));
        for (var i = 0; i < states.Count; i++) Add(top, states[i], i + 1 < states.Count ? states[i + 1].Name : null);
        _fsm = builder.Build();
        _fsm.CanTransitSelf = true;
        _fsm.Run(Top);
    }

    public void SendEvent(string name) => _fsm?.TriggerEventUpwards(name);

    protected override void OnUpdate() => _fsm?.Update();

    protected override void OnDestroy() => _fsm?.Terminate();

    private void Add(StateBuilder<StateMachineBuilder> top, DialogueState script, string? next)
    {
        var builder = top.State(script.Name)
            .Enter(_ =>
            {
                foreach (var action in script.Actions) action.Enter(this);
            })
            .Update(state =>
            {
                var isDone = true;
                for (var i = 0; i < script.Actions.Count; i++)
                {
                    script.Actions[i].Update();
                    isDone &= script.Actions[i].IsFinished;
                }
                if (isDone && next is not null && state.IsActive) state.ChangeState(next);
            })
            .Exit(_ =>
            {
                foreach (var action in script.Actions) action.Exit();
            });
        foreach (var (name, target) in script.Transitions) builder.Event(name, state => state.ChangeState(target));
    }
}
