namespace Amberlyn.Engine;

/// <summary>Runs the steps of every frame in a fixed order.</summary>
internal sealed class Loop
{
    private readonly HookList _updates = new(static type => HookList.Overrides(type, nameof(Component.OnUpdate)));
    private readonly HookList _lateUpdates = new(static type => HookList.Overrides(type, nameof(Component.OnLateUpdate)));
    private readonly HookList _animated = new(static type => type.IsAssignableTo(typeof(IAnimated)));
    private readonly List<Component?> _starts = [];

    public Waits Waits { get; } = new();

    public TweenList Tweens { get; } = new();

    /// <summary>Components of nodes destroyed in this frame. Their <see cref="Component.OnDestroy"/> is called when the frame ends.</summary>
    public List<Component> Destroyed { get; } = [];

    public void Frame(float seconds)
    {
        World.Clock.Advance(seconds);
        World.Input.Take();
        World.Input.Deliver();
        RunStarts();
        // Components that are enabled after this point get their first update in the next frame, after their OnStart.
        _updates.Fix();
        _lateUpdates.Fix();
        Waits.Run();
        _updates.Run(static component => component.OnUpdate());
        Tweens.Step();
        _animated.Fix();
        _animated.Run(static component => ((IAnimated)component).Step());
        Sensors.Step();
        _lateUpdates.Run(static component => component.OnLateUpdate());
        RunStarts();
        Layout.Run();
        Waits.RunFrameEnd();
        Layout.Run();
        RunEnds();
    }

    public void Enabled(Component component)
    {
        if (!component.Started) _starts.Add(component);
        _updates.Add(component);
        _lateUpdates.Add(component);
        _animated.Add(component);
    }

    public void Disabled(Component component)
    {
        if (_starts.IndexOf(component) is >= 0 and var due) _starts[due] = null;
        _updates.Remove(component);
        _lateUpdates.Remove(component);
        _animated.Remove(component);
    }

    /// <summary>Calls a hook of all components on active nodes.</summary>
    public void Tell(Action<Component> hook)
    {
        foreach (var component in Scenes.FindAll<Component>().ToArray()) Life.Guard(component, hook);
    }

    public void Quit()
    {
        Tell(static component => component.OnQuit());
        foreach (var scene in Scenes.All.Reverse().ToArray()) End(scene);
        World.Settings.Save();
    }

    private void RunStarts()
    {
        for (var i = 0; i < _starts.Count; i++)
        {
            if (_starts[i] is not { } component) continue;
            _starts[i] = null;
            component.Started = true;
            Life.Guard(component, static c => c.OnStart());
        }
        _starts.Clear();
    }

    private void RunEnds()
    {
        RunDestroyed();
        while (Scenes.NextLeaving() is { } scene) End(scene);
    }

    private void End(Scene scene)
    {
        // The first child is the scene's controller. Destroy it before the rest: it closes windows that need the scene.
        if (scene.Children.Count > 0) scene.Children[0].Destroy();
        RunDestroyed();
        scene.Destroy();
        RunDestroyed();
    }

    private void RunDestroyed()
    {
        for (var i = 0; i < Destroyed.Count; i++) Life.Guard(Destroyed[i], static c => c.OnDestroy());
        Destroyed.Clear();
    }
}
