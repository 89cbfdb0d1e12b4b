namespace Amberlyn.Tests;

public sealed class TweenTests
{
    [Fact]
    public void StartsWithItsPresentValueAndEndsExactly()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var node = new Node { Position = new Vector2(9, 9) };
        scene.Add(node);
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
    public void SequencesPlayInOrderAndHaveOneKey()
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
    public void TimedCallsCanBeKilledCompletedAndPaused()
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
        world.Run(0.36, 0.05f);
        Assert.Equal(4, told.Count);
    }

    [Fact]
    public void EndsWithItsNode()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var node = new Node();
        scene.Add(node);
        var called = false;
        node.MoveTo(Vector2.One, 0.1f).OnComplete(() => called = true);
        node.After(0.1f, () => called = true);
        node.Destroy();
        world.Run(0.5);
        Assert.False(called);
        Assert.Equal(0, World.Loop.Tweens.Count);
    }

    [Fact]
    public void EndlessSequencesRepeatAllTheirParts()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var size = 1f;
        Tween Grow(float end) => scene.Animate(() => size, value => size = value, end, 1).Ease(Eases.Linear);
        scene.Sequence().Append(Grow(2)).Append(Grow(1)).Loops(-1);
        world.Step(0);
        foreach (var expected in new[] { 1.5f, 2, 1.5f, 1, 1.5f, 2, 1.5f })
        {
            world.Run(0.5, 0.0625f);
            Assert.Equal(expected, size, 4);
        }
    }

    [Fact]
    public void ASequencePlaysBackwardsPartByPart()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var told = new List<string>();
        var place = 0f;
        Tween Go(float end) => scene.Animate(() => place, value => place = value, end, 1).Ease(Eases.Linear).OnComplete(() => told.Add($"at {end}"));
        scene.Sequence().Append(Go(10)).Call(() => told.Add("call")).Append(Go(15)).Loops(4, LoopKind.BackAndForth).OnComplete(() => told.Add("end"));
        world.Step(0);
        foreach (var expected in new[] { 5, 10, 12.5f, 15, 12.5f, 10, 5, 0, 5, 10, 12.5f, 15, 12.5f, 10, 5, 0 })
        {
            world.Run(0.5, 0.0625f);
            Assert.Equal(expected, place, 4);
        }
        Assert.Equal(["at 10", "call", "at 15", "at 10", "call", "at 15", "end"], told);
    }

    [Fact]
    public void FinishedPartsNoLongerWriteTheirValue()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var (value, updates) = (0f, 0);
        scene.Sequence().Append(scene.Animate(() => value, v => (value, updates) = (v, updates + 1), 1, 0.1f)).Interval(1);
        world.Run(0.5);
        var before = updates;
        value = 7;
        world.Run(0.5);
        Assert.Equal((7, before), (value, updates));
    }

    [Fact]
    public void TweensKilledInACallbackStopAtOnce()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var (value, told) = (0f, 0);
        Tween Animate(float end) => scene.Animate(() => value, v => value = v, end, 0).OnComplete(() => told++);
        Animate(1).OnStart(() => Tweens.Kill(scene));
        world.Step();
        Assert.Equal((0, 0), (value, told));
        void Write(float written)
        {
            value = written;
            Tweens.Kill("all");
        }
        scene.Sequence().Append(scene.Animate(() => value, Write, 2, 0).OnComplete(() => told++)).Append(Animate(3)).Key("all").OnComplete(() => told++);
        world.Step();
        Assert.Equal((2, 0), (value, told));
    }

    [Fact]
    public void CompleteReachesTheEndWithAnyDelay()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var (value, told) = (0f, 0);
        for (var i = 1; i <= 50; i++)
        {
            var part = scene.Animate(() => 0, v => value = v, i, i / 7f).Delay(i / 10f).OnComplete(() => told++);
            scene.Sequence().Interval(i / 3f).Append(part).Delay(0.1f).Loops(2).Key("show").OnComplete(() => told++);
            Tweens.Complete("show");
            Assert.Equal((i, 3 * i), (value, told));
        }
        Assert.False(Tweens.IsTweening("show"));
    }

    [Fact]
    public void RepeatedCallsContinueAfterAnException()
    {
        using var world = new TestWorld();
        var calls = 0;
        Scenes.Create("Scene").Every(0, 0.1f, () => throw new InvalidOperationException($"{++calls}"));
        world.Run(0.36, 0.05f);
        Assert.Equal(4, calls);
        Assert.Equal(4, world.Errors.Count());
    }

    /// <summary>
    /// Plays random sequences in small steps, in large ones and in one jump. The values at the end and the number of callbacks must be the
    /// same.
    /// </summary>
    [Fact]
    public void SequencesEndTheSameWithAnyLengthOfFrames()
    {
        for (var seed = 0; seed < 200; seed++)
        {
            var ends = new[] { 1 / 60f, 0.09f, 0 }.Select(step => Play(seed, step)).ToArray();
            Assert.Equal(ends[0], ends[1]);
            Assert.Equal(ends[0], ends[2]);
        }

        static string Play(int seed, float step)
        {
            using var world = new TestWorld();
            var scene = Scenes.Create("Scene");
            var (chance, values, told) = (new Chance(seed), new float[40], new int[40]);
            int parts = 0, lanes = 0;
            Make(3, 0, loops: true).Key("show");
            if (step == 0) Tweens.Complete("show");
            while (Tweens.IsTweening("show")) world.Step(step);
            Problems.None(world.Errors);
            return $"{string.Join(' ', values)} | {string.Join(' ', told)}";

            // Tweens that play side by side change different values. Those that play back and forth contain no loops.
            Tween Make(int depth, int lane, bool loops)
            {
                var (number, part) = (parts++, depth == 0 ? Value(lane) : scene.Sequence());
                var kind = chance.Pick<LoopKind>([LoopKind.Restart, LoopKind.BackAndForth]);
                part.Loops(loops || depth == 0 ? chance.Range(1, 4) : 1, kind);
                loops &= kind == LoopKind.Restart;
                for (var i = 0; depth > 0 && i < 3; i++)
                {
                    var below = chance.Range(0, depth);
                    if (chance.Value < 0.3f) ((Sequence)part).Join(Make(below, ++lanes, loops));
                    else ((Sequence)part).Append(Make(below, lane, loops));
                }
                return part.Delay(chance.Range(0, 2) / 3f).OnComplete(() => told[number]++);
            }

            Tween Value(int index) => scene.Animate(() => values[index], value => values[index] = value, chance.Range(0, 9), chance.Range(0, 4) / 7f);
        }
    }
}
