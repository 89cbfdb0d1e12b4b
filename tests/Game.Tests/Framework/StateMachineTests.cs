using System.Runtime.CompilerServices;

namespace Amberlyn.Tests.Framework;

public sealed class StateMachineTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly List<string> _log = [];

    private sealed record Tap;

    private sealed record Closed;

    [Fact]
    public void TerminateLeavesAndDestroysEveryStateOnce()
    {
        var machine = Logged("A").State("A1").Exit(Write("-A1")).Destroy(Write("xA1")).End().End()
            .State("B").Exit(Write("-B")).Destroy(Write("xB")).End().Build();
        machine.Run("A");
        machine.Children[0].PushState("A1");
        machine.Update();

        machine.Terminate();
        machine.Terminate();

        Assert.Equal(["+A", "uA", "-A1", "xA1", "-A", "xA", "xB"], _log);
        Assert.Equal(0, MessageRouter.Count);
    }

    [Fact]
    public void ErrorsInOneStateDoNotKeepOthersFromEnding()
    {
        var machine = Logged("A").State("A1").Exit(_ => throw new InvalidOperationException("Torn")).Destroy(Write("xA1")).Message<Tap>((_, _) => { }).End().End().Build();
        machine.Run("A");
        machine.Children[0].PushState("A1");
        machine.Terminate();
        Assert.Equal(["+A", "xA1", "-A", "xA"], _log);
        Assert.Equal(0, MessageRouter.Count);
    }

    [Fact]
    public void MessagesAreNotHandledAgainByTheNextState()
    {
        var machine = new StateMachineBuilder("M")
            .State("A").Message<Tap>((state, _) => state.ChangeState("B")).End()
            .State("B").Message<Tap>((state, _) => state.ChangeState("A")).End()
            .Build();
        machine.Run("A");

        MessageRouter.Publish(new Tap());
        Assert.Equal("B", machine.CurrentState.Name);
        MessageRouter.Publish(new Tap());
        Assert.Equal("A", machine.CurrentState.Name);
    }

    [Fact]
    public void MessagesPublishedOnExitReachTheNextState()
    {
        var others = 0;
        using var other = MessageRouter.Subscribe<Closed>(_ => others++);
        var machine = new StateMachineBuilder("M")
            .State("Window").Message<Closed>((_, _) => _log.Add("window")).Message<BackMessage>((state, _) => state.ChangeState("Lost"))
                .Exit(_ =>
                {
                    MessageRouter.Publish(new BackMessage());
                    MessageRouter.Publish(new Closed());
                    Assert.Equal(1, others);
                }).End()
            .State("Passing").Enter(state => state.ChangeState("Card")).Message<Closed>((_, _) => _log.Add("passing")).End()
            .State("Card").Enter(Write("+Card")).Message<Closed>((_, _) => _log.Add("card")).Message<BackMessage>((state, _) => state.ChangeState("Lost")).End()
            .State("Lost").End()
            .Build();
        machine.Run("Window");

        machine.CurrentState.ChangeState("Passing");

        Assert.Equal(["+Card", "card"], _log);
        Assert.Equal("Card", machine.CurrentState.Name);
    }

    [Fact]
    public void TooManyChangesInOneFrameThrow()
    {
        var machine = new StateMachineBuilder("Round").State("A").End().State("B").End().Build();
        machine.Run("A");
        for (var i = 1; i < 99; i++) machine.CurrentState.ChangeState(i % 2 == 0 ? "A" : "B");

        var error = Assert.Throws<OverflowException>(() => machine.CurrentState.ChangeState("B"));
        Assert.Equal("StateMachine: Round", error.Message);
        _world.Step();
        machine.PushState("B");
        Assert.Equal("B", machine.CurrentState.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MachinesStoppedDuringAChangeEnterNoState(bool terminates)
    {
        RootState machine = null!;
        machine = Logged("A").Exit(_ =>
        {
            if (terminates) machine.Terminate();
            else machine.Stop();
        }).End().State("B").Enter(Write("+B")).End().Build();
        machine.Run("A");
        machine.CurrentState.ChangeState("B");
        Assert.Equal(terminates ? ["+A", "-A", "xA"] : ["+A", "-A"], _log);
        if (terminates) return;
        machine.Run("B");
        Assert.Equal("B", machine.CurrentState.Name);
    }

    [Fact]
    public void WaitsInStateActionsAreReported()
    {
        var machine = new StateMachineBuilder("M").State("A").Enter(_ => Forgotten()).End().Build();
        Scenes.Create("Scene").Run(() =>
        {
            machine.Run("A");
            return Task.CompletedTask;
        });
        Assert.StartsWith("A wait outside any task never ends", Assert.Single(_world.Errors));

        static async void Forgotten() => await Wait.Frame();
    }

    [Fact]
    public void TerminatedMachinesReleaseTheirObjects()
    {
        var gone = Make();
        GC.Collect();
        Assert.False(gone.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Make()
        {
            var window = new Window(_log);
            var machine = new StateMachineBuilder("M").State("W").Concrete(window).End().Build();
            machine.Run("W");
            machine.Terminate();
            return new WeakReference(window);
        }
    }

    [Fact]
    public void EventsStartAtTheCurrentState()
    {
        var machine = new StateMachineBuilder("M")
            .State("A").Event("go", Write("A")).Event<string>("say", (_, text) => _log.Add(text ?? "nothing"))
                .State("A1").Event("go", Write("A1")).State("Deep").End().End()
            .End().Build();
        machine.Run("A");
        machine.CurrentState.PushState("A1");
        machine.CurrentState.PushState("Deep");

        machine.TriggerEvent("go");
        machine.TriggerEventUpwards("go");
        machine.BroadcastEvent("go");
        machine.BroadcastEvent("say", "hello");
        machine.BroadcastEvent("say", 5);

        Assert.Equal(["A1", "A1", "A", "hello", "nothing"], _log);
    }

    [Fact]
    public void MissingStatesAreNamedAndLeaveTheMachineUnchanged()
    {
        var machine = Logged("A").Exit(Write("-A")).End().Build();
        machine.Run("A");
        var change = Assert.Throws<KeyNotFoundException>(() => machine.CurrentState.ChangeState("C"));
        Assert.Equal("Tried to change to state \"C\", but it is not in the list of children. State: \"A\"", change.Message);
        Assert.Equal(["+A"], _log);
        var push = Assert.Throws<KeyNotFoundException>(() => machine.PushState("C"));
        Assert.Equal("Tried to push to state \"C\", but it is not in the list of children. State: \"M\"", push.Message);
    }

    [Fact]
    public void ObjectsSharedByMachinesStartOnce()
    {
        var window = new Window(_log);
        RootState Machine() => new StateMachineBuilder("M").State("W").Concrete(window).End().State("Else").End().Build();
        var (first, second) = (Machine(), Machine());
        first.Run("W");
        second.Run("Else");
        first.Terminate();
        Machine().Run("W");

        Assert.Equal(["awake", "start", "enter", "exit", "destroy", "awake", "enter"], _log);
    }

    public void Dispose() => _world.Dispose();

    private Action<State> Write(string text) => _ => _log.Add(text);

    private StateBuilder<StateMachineBuilder> Logged(string name) => new StateMachineBuilder("M").State(name)
        .Enter(Write("+" + name)).Update(Write("u" + name)).Exit(Write("-" + name)).Destroy(Write("x" + name)).Message<Tap>((_, _) => { });

    private sealed class Window(List<string> log) : IConcreteState
    {
        public void Awake() => log.Add("awake");

        public void Start() => log.Add("start");

        public void OnEnter() => log.Add("enter");

        public void OnExit() => log.Add("exit");

        public void OnDestroy() => log.Add("destroy");
    }
}
