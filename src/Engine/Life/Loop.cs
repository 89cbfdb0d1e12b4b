namespace Amberlyn.Engine;

/// <summary>The order of things inside one frame.</summary>
internal sealed class Loop
{
    private readonly HookList _updates = new(static type => HookList.Overrides(type, nameof(Component.OnUpdate)));
    private readonly HookList _lateUpdates = new(static type => HookList.Overrides(type, nameof(Component.OnLateUpdate)));
    private readonly HookList _animated = new(static type => type.IsAssignableTo(typeof(IAnimated)));
    private readonly List<Component?> _starts = [];

    public Waits Waits { get; } = new();

    public TweenList Tweens { get; } = new();

    /// <summary>Components whose node was destroyed in this frame.</summary>
    public List<Component> Destroyed { get; } = [];

    public void Frame(float seconds)
    {
        World.Clock.Advance(seconds);
        World.Input.Take();
        World.Input.Deliver();
        RunStarts();
        // Whoever comes from here on has not started yet.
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

    /// <summary>Calls a hook of everybody who is on.</summary>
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
        // The controller ends while its scene still stands: it closes windows that hang there.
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
