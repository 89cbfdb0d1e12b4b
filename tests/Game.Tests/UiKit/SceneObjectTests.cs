using Amberlyn.Data.Saves;

namespace Amberlyn.Tests.UiKit;

public sealed class SceneObjectTests
{
    [Theory]
    [InlineData(new[] { 0.4f, 0.4f, 0.4f }, "down, double, down, down, double, down")]
    [InlineData(new[] { 0.5f }, "down, double, down")]
    [InlineData(new[] { 0.51f }, "down, down")]
    public void QuickSecondPressesCountAsDoublePresses(float[] pauses, string expected)
    {
        using var world = new TestWorld();
        var thing = new Thing();
        Scenes.Create("Scene").Add(new Node().With(thing));
        thing.FSM!.Run("Idle");
        thing.OnPress(new PointerEvent());
        foreach (var pause in pauses)
        {
            for (var left = pause; left > 0.001f; left -= 0.1f) world.Step(Math.Min(left, 0.1f));
            thing.OnPress(new PointerEvent());
        }
        Assert.Equal(expected, string.Join(", ", thing.Told));
    }

    [Fact]
    public void OnlyRunningMachinesReceivePresses()
    {
        using var world = new TestWorld();
        var thing = new Thing();
        var node = new Node().With(thing, new BoxCollider { Size = Vector2.One });
        Scenes.Create("Scene").Add(node);
        world.Tap(Vector2.Zero);
        thing.FSM!.Run("Idle");
        SceneObjectFsm.DisableInput = true;
        world.Tap(Vector2.Zero);
        Assert.Empty(thing.Told);

        SceneObjectFsm.DisableInput = false;
        world.Tap(Vector2.Zero);
        thing.ResetPointerDownTimer();
        world.Tap(Vector2.Zero);
        Assert.Equal(["down", "click", "down", "click"], thing.Told);
        node.Active = false;
        Assert.False(thing.FSM.IsRun);
    }

    [Theory]
    [InlineData(10, 1, SwipeManager.SwipeDirection.Right)]
    [InlineData(-3, -1, SwipeManager.SwipeDirection.Left)]
    [InlineData(1, 20, SwipeManager.SwipeDirection.Up)]
    [InlineData(0, -1, SwipeManager.SwipeDirection.Down)]
    [InlineData(1, 1, SwipeManager.SwipeDirection.None)]
    [InlineData(0, 0, SwipeManager.SwipeDirection.None)]
    public void DiagonalSwipesHaveNoDirection(float x, float y, SwipeManager.SwipeDirection expected) =>
        Assert.Equal(expected, SwipeManager.Classify(new Vector2(x, y)));

    [Fact]
    public void HintsSuitThePlayersProgress()
    {
        using var game = new SavedGame();
        var hints = new HintsView { Hints = [new("FIRST"), new("SECOND_2", 1, 2), new("THIRD", 2)] };
        Scenes.Create("Scene").Add(new Node().With(hints).Add(hints.Label));
        game.City.Segments.Clear();
        game.City.Segments[0] = new SegmentData();
        game.City.Segments[1] = new SegmentData();
        Assert.Equal(["FIRST"], Seen());
        game.City.Segments[1].Levels[2] = new LevelData();
        Assert.Equal(["FIRST", "SECOND_2"], Seen());

        IEnumerable<string> Seen() => Enumerable.Range(0, 30).Select(_ =>
        {
            hints.Enabled = false;
            hints.Enabled = true;
            return hints.Label.Term!;
        }).Distinct().Order().ToArray();
    }

    [Fact]
    public void NodesOutsideTheViewAreDeactivated()
    {
        using var world = new TestWorld();
        var (near, far) = (new Node { Position = new Vector2(10, 0) }, new Node { Position = new Vector2(11, 0) });
        var checker = new VisibilityChecker { Targets = [near, null, far] };
        Scenes.Create("Scene").Children.AddRange([near, far, new Node().With(checker)]);
        world.Run(0.1);
        Assert.Equal((true, false), (near.Active, far.Active));
        checker.DisableChecker();
        world.Run(0.1);
        Assert.True(far.Active);
    }

    private sealed class Thing : SceneObjectFsm
    {
        public List<string> Told { get; } = [];

        protected override RootState CreateFsm() => new StateMachineBuilder("Thing").State("Idle")
            .Event("POINTER_DOWN", _ => Told.Add("down")).Event("POINTER_DOUBLE_DOWN", _ => Told.Add("double"))
            .Event("POINTER_CLICK", _ => Told.Add("click")).End().Build();
    }
}
