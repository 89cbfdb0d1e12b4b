namespace Amberlyn.Tests;

public sealed class JobTests
{
    [Fact]
    public void WaitsEndInTheFrameTheyShould()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var told = new List<string>();
        var ready = false;
        scene.Run(async () =>
        {
            told.Add("begins");
            await Wait.Frame();
            told.Add("a frame");
            await Wait.Until(() => ready);
            told.Add("ready");
            await Wait.Seconds(0.5f);
            told.Add("half a second");
        });
        Assert.Equal(["begins"], told);
        world.Step();
        Assert.Equal(["begins", "a frame"], told);
        world.Step();
        ready = true;
        world.Step();
        Assert.Equal("ready", told[^1]);
        World.Clock.Scale = 0;
        world.Run(1);
        Assert.Equal("ready", told[^1]);
        World.Clock.Scale = 1;
        world.Run(0.6);
        Assert.Equal("half a second", told[^1]);
        Problems.None(world.Errors);
    }

    [Fact]
    public void ATaskEndsSilentlyWithItsNode()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        var node = new Node();
        scene.Add(node);
        var wentOn = false;
        var answer = new TaskCompletionSource();
        async Task Task(Func<Task> wait)
        {
            try
            {
                await wait();
            }
            finally
            {
                wentOn = true;
            }
        }
        node.Run(() => Task(async () => await Wait.Frame()));
        node.Run(() => Task(() => answer.Task));
        node.Active = false;
        node.Active = true;
        answer.SetResult();
        world.Run(0.1);
        Assert.False(wentOn);
        Assert.True(new Node().Run(() => throw new InvalidOperationException("never starts")).IsDone);
        Problems.None(world.Errors);
    }

    [Fact]
    public void TasksContinueOnTheMainThread()
    {
        using var world = new TestWorld();
        var main = Environment.CurrentManagedThreadId;
        var (thread, frame) = (0, 0);
        using var goOn = new ManualResetEventSlim();
        var job = Scenes.Create("Scene").Run(async () =>
        {
            await Task.Run(goOn.Wait);
            (thread, frame) = (Environment.CurrentManagedThreadId, World.Clock.Frame);
        });
        goOn.Set();
        world.RunUntil(() => job.IsDone);
        Assert.Equal(main, thread);
        Assert.True(frame > 0);
    }

    [Fact]
    public void AFailingTaskOrHookHarmsNothingElse()
    {
        using var world = new TestWorld();
        var scene = Scenes.Create("Scene");
        scene.Run(async () =>
        {
            await Wait.Frame();
            throw new InvalidOperationException("task");
        });
        scene.After(0, () => throw new InvalidOperationException("call"));
        scene.Animate(() => 0, _ => throw new InvalidOperationException("tween"), 1, 1);
        var reached = false;
        scene.After(0, () => reached = true);
        world.Run(0.1);
        Assert.True(reached);
        Assert.Equal(3, world.Errors.Count());
    }
}
