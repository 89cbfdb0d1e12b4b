/*
 * Tests how the kernel starts and how it changes scenes. Load builds the kernel scene from
 * KernelApplication, a Handler and the given steps, and AddScene registers scenes whose parts
 * write to the shared `_log`. The tests then let time pass and compare the order of the lines, so
 * a call that comes too early, too late or twice is noticed.
 */
namespace Amberlyn.Tests.Framework;

public sealed class KernelTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly List<string> _log = [];

    [Fact]
    public void TheKernelIsLoadedWhenItsLastStepIsDone()
    {
        bool first = false, second = false;
        // The steps wait for local variables, so the test decides when each one ends. With only
        // the first done, the kernel must not count as loaded.
        Load(new Step(() => Wait.Until(() => first)), new Step(() => Wait.Until(() => second)));
        first = true;
        _world.Run(0.1);
        Assert.False(KernelApplication.IsLoaded);
        second = true;
        _world.Run(0.1);
        Assert.True(KernelApplication.IsLoaded);
        Assert.Null(KernelApplication.Failure);
    }

    [Fact]
    public void FailedStepsAreReported()
    {
        // The exception is thrown inside the asynchronous Configure, so it reaches the kernel
        // through the task; its message must be kept in Failure.
        Load(new Step(() => throw new InvalidDataException("Levels.json, line 3")));
        _world.Run(0.1);
        Assert.False(KernelApplication.IsLoaded);
        Assert.Equal("Levels.json, line 3", KernelApplication.Failure?.Message);
    }

    [Fact]
    public void TwoChangesOfSceneRunOneAfterTheOther()
    {
        Load();
        AddScene("One");
        AddScene("Two");
        _world.Step();
        KernelApplication.LoadScene("One", 1, 2);
        // Requested before the first change has begun to run. The kernel must finish "One",
        // content included, before it ends that scene and loads "Two". The numbers in the log show
        // that each scene gets its own arguments: two for "One", none for "Two".
        KernelApplication.LoadScene("Two");
        _world.Run(1);

        Assert.Equal(
            ["reset", "One wakes", "One starts, content sleeps", "One: content", "One goes on with 2", "One ends", "reset",
             "Two wakes", "Two starts, content sleeps", "Two: content", "Two goes on with 0"], _log);
        Assert.Equal(["Kernel", "Two"], Scenes.All.Select(scene => scene.Name));
    }

    [Theory]
    [InlineData("Nowhere")]
    [InlineData("Rootless")] // its first node has no context, so the scene would never start
    public void FailedScenesAreReportedAndDoNotBlockTheNext(string scene)
    {
        Load();
        World.Content.Add(Scenes.Folder + "Rootless", () => new Node().With(new Context("Rootless", _log)));
        AddScene("One");
        _world.Step();
        KernelApplication.LoadScene(scene);
        _world.Run(0.1);
        // Both an unknown scene and one that cannot start are reported once, after the reset.
        // "Rootless" never logs that it wakes.
        Assert.Equal(["reset", "failed"], _log);
        KernelApplication.LoadScene("One");
        _world.Run(0.1);
        Assert.NotNull(Scenes.Find("One"));
    }

    public void Dispose() => _world.Dispose();

    private void Load(params Step[] steps)
    {
        var root = new Node().With(new KernelApplication(), new Handler(_log));
        foreach (var step in steps) root.With(step);
        Scenes.Create(KernelApplication.SceneName).Add(root);
        // Lets the new components start before the test goes on.
        _world.Step();
    }

    /// <summary>
    /// The context is on the first node and the content below a separate SceneRoot. This lets the
    /// log show that the content wakes only after StartContextInternal and before StartContext.
    /// </summary>
    private void AddScene(string name) => World.Content.Add(Scenes.Folder + name, () => new Node
    {
        Children =
        {
            new Node().With(new Context(name, _log)),
            new Node().With(new SceneRoot(), new Content(() => _log.Add($"{name}: content"))),
        },
    });

    private sealed class Step(Func<Waiting> wait) : Component, IKernelConfiguration
    {
        public async Task Configure() => await wait();
    }

    private sealed class Handler(List<string> log) : Component, IKernelHandler
    {
        public void KernelReset() => log.Add("reset");

        public void SceneFailed(Exception error) => log.Add("failed");
    }

    private sealed class Context(string name, List<string> log) : SceneContext
    {
        protected override void OnInitialized() => log.Add($"{name} wakes");

        protected override void StartContextInternal() => log.Add($"{name} starts, content sleeps");

        protected override void StartContext() => log.Add($"{name} goes on with {KernelApplication.Args.Count}");

        protected override void StopContext() => log.Add($"{name} ends");
    }

    private sealed class Content(Action wakes) : Component
    {
        protected override void OnWake() => wakes();
    }
}
