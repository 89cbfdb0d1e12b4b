namespace Amberlyn.Framework;

/// <summary>
/// One state of a hierarchical state machine. The active states form one path from the root down. The last of them is the machine's current state;
/// only this one reacts to messages.
/// </summary>
public class State
{
    private readonly OrderedDictionary<string, State> _children = [];
    private readonly Dictionary<string, Action<object?>> _events = [];
    private readonly List<Reaction> _reactions = [];
    private Action? _awake, _start, _enter, _exit, _update, _destroy;

    public State(string stateName, State? parentState)
    {
        Name = stateName;
        Parent = parentState;
        Path = parentState is null ? stateName : $"{parentState.Path}/{stateName}";
        Root = parentState?.Root ?? (RootState)this;
    }

    public string Name { get; }

    /// <summary>Names from the root down, for example "Map/Root/Walk".</summary>
    public string Path { get; }

    public RootState Root { get; }

    public State? Parent { get; }

    public State? ActiveChild { get; private set; }

    public bool IsActive { get; private protected set; }

    /// <summary>Child states, in the order in which they were added.</summary>
    public IReadOnlyList<State> Children => _children.Values;

    public IReadOnlyCollection<string> EventNames => _events.Keys;

    public IReadOnlyCollection<Action<object?>> Events => _events.Values;

    /// <summary>Message types that this state reacts to.</summary>
    public IEnumerable<Type> MessageTypes => _reactions.Select(reaction => reaction.Type).Distinct();

    public void AddChildState(State state)
    {
        if (!_children.TryAdd(state.Name, state))
            throw new InvalidOperationException($"State with name \"{state.Name}\" already exists in list of children. State: \"{Name}\"");
    }

    public void AddAwake(Action action) => _awake += action;

    public void AddStart(Action action) => _start += action;

    public void AddEnter(Action action) => _enter += action;

    public void AddExit(Action action) => _exit += action;

    public void AddUpdate(Action action) => _update += action;

    public void AddDestroy(Action action) => _destroy += action;

    public void AddEvent(string eventName, Action<State> handler) => AddEvent<object>(eventName, (state, _) => handler(state));

    /// <summary>Adds a handler for an event. It gets the event's argument, or the default value if the argument has another type.</summary>
    public void AddEvent<TEvent>(string eventName, Action<State, TEvent?> handler)
    {
        if (!_events.TryAdd(eventName, argument => handler(this, argument is TEvent fitting ? fitting : default)))
            throw new InvalidOperationException($"Event with name \"{eventName}\" already exists in list of events. State: \"{Name}\"");
    }

    /// <summary>
    /// Calls the handler for messages that arrive while this is the machine's current state. A later handler for the same type replaces it.
    /// </summary>
    public void AddMessage<TMessage>(Action<State, TMessage> handler) where TMessage : class
    {
        var subscription = MessageRouter.Subscribe<TMessage>(message => Root.Receive(this, typeof(TMessage), message));
        _reactions.Add(new Reaction(typeof(TMessage), message => handler(this, (TMessage)message), subscription));
    }

    public void Awake() => Do(_awake);

    public void Start() => Do(_start);

    public void Enter()
    {
        IsActive = true;
        Do(_enter);
    }

    /// <summary>Leaves this state and everything active below it, deepest first.</summary>
    public void Exit()
    {
        IsActive = false;
        ExitChild();
        RunExit();
    }

    /// <summary>Runs the update actions of all active states, deepest state first.</summary>
    public void Update()
    {
        ActiveChild?.Update();
        Do(_update);
    }

    public void Destroy()
    {
        foreach (var reaction in _reactions) reaction.Subscription.Dispose();
        _reactions.Clear();
        try
        {
            if (!IsActive) return;
            IsActive = false;
            RunExit();
        }
        finally
        {
            Do(_destroy);
            _children.Clear();
            _events.Clear();
        }
    }

    /// <summary>Enters a child of this state, after leaving the active one.</summary>
    public void PushState(string stateName)
    {
        using var transition = Root.BeginTransition();
        if (!ExitChild()) return;
        if (!_children.TryGetValue(stateName, out var child))
            throw new KeyNotFoundException($"Tried to push to state \"{stateName}\", but it is not in the list of children. State: \"{Name}\"");
        EnterChild(child);
    }

    /// <summary>Leaves this state and enters a sibling.</summary>
    public void ChangeState(string stateName)
    {
        if (Parent is null)
            throw new KeyNotFoundException($"Tried to change to state \"{stateName}\", but parent state is not exists. State: \"{Name}\"");
        if (!Parent._children.TryGetValue(stateName, out var next))
            throw new KeyNotFoundException($"Tried to change to state \"{stateName}\", but it is not in the list of children. State: \"{Name}\"");
        if (next == this && !Root.CanTransitSelf) return;
        using var transition = Root.BeginTransition();
        if (Parent.ExitChild()) Parent.EnterChild(next);
    }

    /// <summary>Leaves this state. Its parent becomes the current state without being entered again.</summary>
    public void PopState()
    {
        if (Parent is null) throw new KeyNotFoundException($"Tried to pop state, but parent state is not exists. State: \"{Name}\"");
        using var transition = Root.BeginTransition();
        if (Parent.ExitChild()) Root.SetCurrentState(Parent);
    }

    /// <summary>Calls the current state's handler for this event, if it has one.</summary>
    public void TriggerEvent(string eventName, object? args = null) => Root.CurrentState.Fire(eventName, args);

    /// <summary>Calls the first handler for this event, from the current state upwards.</summary>
    public void TriggerEventUpwards(string eventName, object? args = null)
    {
        for (var state = Root.CurrentState; state is not null; state = state.Parent)
            if (state.Fire(eventName, args)) return;
    }

    /// <summary>Calls all handlers for this event, from the current state upwards.</summary>
    public void BroadcastEvent(string eventName, object? args = null)
    {
        for (var state = Root.CurrentState; state is not null; state = state.Parent) state.Fire(eventName, args);
    }

    internal void React(Type type, object message)
    {
        if (_reactions.FindLast(reaction => reaction.Type == type) is not { } found || !Root.CanFireMessage(message)) return;
        Root.RegisterFiredMessage(message);
        found.Handler(message);
    }

    private bool Fire(string eventName, object? args)
    {
        if (!_events.TryGetValue(eventName, out var handler)) return false;
        handler(args);
        return true;
    }

    private void EnterChild(State child)
    {
        ActiveChild = child;
        Root.SetCurrentState(child);
        child.Enter();
    }

    /// <summary>Leaves the active child. Returns false if an exit action has ended the whole machine.</summary>
    private bool ExitChild()
    {
        var (child, ends) = (ActiveChild, Root.Ends);
        ActiveChild = null;
        child?.Exit();
        return Root.Ends == ends;
    }

    private void RunExit()
    {
        if (_exit is null) return;
        Root.Leaving++;
        try
        {
            Do(_exit);
        }
        finally
        {
            Root.Leaving--;
        }
    }

    /// <summary>Runs actions outside of the task that changes the state, so that they do not end with it.</summary>
    private static void Do(Action? action)
    {
        using var outside = Job.Leave();
        action?.Invoke();
    }

    private sealed record Reaction(Type Type, Action<object> Handler, IDisposable Subscription);
}
