using System.Reflection;

namespace Amberlyn.Engine;

/// <summary>The order of things inside one frame.</summary>
internal sealed class Loop
{
    private readonly HookList _updates = new(nameof(Component.OnUpdate));
    private readonly HookList _lateUpdates = new(nameof(Component.OnLateUpdate));
    private readonly List<Component> _starts = [];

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
        _updates.Fix();
        _lateUpdates.Fix();
        Waits.Run();
        _updates.Run(static component => component.OnUpdate());
        Tweens.Step();
        Animation.Step();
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
        Animation.Add(component);
    }

    public void Disabled(Component component)
    {
        _starts.Remove(component);
        _updates.Remove(component);
        _lateUpdates.Remove(component);
        Animation.Remove(component);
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
        while (_starts.Count > 0)
        {
            var component = _starts[0];
            _starts.RemoveAt(0);
            component.Started = true;
            Life.Guard(component, static c => c.OnStart());
        }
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

/// <summary>The living components that override one of the per-frame hooks, in the order in which they were enabled.</summary>
internal sealed class HookList(string hook)
{
    private static readonly Dictionary<(Type, string), bool> Overrides = [];

    private readonly List<Component?> _components = [];
    private int _due;
    private bool _gaps;

    public void Add(Component component)
    {
        if (IsOverridden(component.GetType())) _components.Add(component);
    }

    public void Remove(Component component)
    {
        var index = _components.LastIndexOf(component);
        if (index < 0) return;
        _components[index] = null;
        _gaps = true;
    }

    /// <summary>Whoever comes later in this frame has not started yet, and waits for the next one.</summary>
    public void Fix() => _due = _components.Count;

    public void Run(Action<Component> call)
    {
        for (var i = 0; i < _due; i++)
            if (_components[i] is { } component) Life.Guard(component, call);
        if (!_gaps) return;
        _components.RemoveAll(static component => component is null);
        _gaps = false;
    }

    private bool IsOverridden(Type type)
    {
        if (Overrides.TryGetValue((type, hook), out var overridden)) return overridden;
        var method = type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
        return Overrides[(type, hook)] = method!.DeclaringType != typeof(Component);
    }
}
