namespace Amberlyn.Tests;

public class TweenTests
{
    [Fact]
    public void StartsWithItsPresentValueAndEndsExactly()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var node = new Node { Position = new Vector2(9, 9) };
        scene.Children.Add(node);
        var done = 0;
        node.MoveTo(new Vector2(3, 0), 1).Delay(0.5f).Ease(Eases.Linear).OnComplete(() => done++);
        node.Position = Vector2.Zero;
        Assert.True(Tweens.IsTweening(node));
        world.Step();
        world.Run(1, 0.1f);
        Assert.Equal(1.5f, node.Position.X, 3);
        world.Run(0.6, 0.1f);
        Assert.Equal(new Vector2(3, 0), node.Position);
        Assert.Equal(1, done);
        Assert.False(Tweens.IsTweening(node));
    }

    [Theory]
    [InlineData(2, LoopKind.BackAndForth, 0)]
    [InlineData(3, LoopKind.BackAndForth, 1)]
    [InlineData(2, LoopKind.Restart, 1)]
    public void LoopsEndWhereTheyShould(int loops, LoopKind kind, float end)
    {
        using var world = new TestWorld();
        var value = 0f;
        Scenes.Create("Scene").Animate(() => value, v => value = v, 1, 0.25f).Loops(loops, kind);
        world.Run(1.1);
        Assert.Equal(end, value);
    }

    [Fact]
    public void ASequencePlaysItsPartsInTurnAndAnswersToOneKey()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var told = new List<string>();
        var (a, b) = (0f, 0f);
        var parts = scene.Sequence()
            .Append(scene.Animate(() => a, v => a = v, 1, 0.2f).OnComplete(() => told.Add("a")))
            .Call(() => told.Add("call"))
            .Interval(0.1f)
            .Append(scene.Animate(() => a + b, v => b = v, 5, 0.2f).OnComplete(() => told.Add("b")));
        parts.Key("show").Loops(2).OnComplete(() => told.Add("end"));
        Assert.False(Tweens.IsTweening(scene));
        Assert.True(Tweens.IsTweening("show"));
        world.Run(0.25, 0.05f);
        Assert.Equal(["a", "call"], told);
        Assert.Equal(0, b);
        world.Run(2);
        Assert.Equal(["a", "call", "b", "a", "call", "b", "end"], told);
        Assert.Equal(5, b);
    }

    [Fact]
    public void KillLeavesCompleteFinishesAndPausedTimeStands()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var told = new List<string>();
        scene.After(1, () => told.Add("killed"), key: "k");
        scene.After(1, () => told.Add("completed"), key: "c");
        scene.After(0.1f, () => told.Add("real"), real: true);
        scene.After(0.1f, () => told.Add("game"));
        Tweens.Kill("k");
        Tweens.Complete("c");
        Assert.Equal(["completed"], told);
        World.Clock.Scale = 0;
        world.Run(2);
        Assert.Equal(["completed", "real"], told);
        World.Clock.Scale = 1;
        world.Run(0.2);
        Assert.Equal("game", told[^1]);
        scene.Every(0, 0.1f, () => told.Add("tick"));
        told.Clear();
        world.Run(0.35, 0.05f);
        Assert.Equal(4, told.Count);
    }

    [Fact]
    public void EndsWithItsNode()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var node = new Node();
        scene.Children.Add(node);
        var called = false;
        node.MoveTo(Vector2.One, 0.1f).OnComplete(() => called = true);
        scene.After(0.1f, () => called = true).Link(node);
        node.Destroy();
        world.Run(0.5);
        Assert.False(called);
        Assert.Equal(0, World.Loop.Tweens.Count);
    }
}
