using System.Reflection;

namespace Amberlyn.Engine;

/// <summary>Moves by itself, after the tweens of a frame.</summary>
internal interface IAnimated
{
    void Step();
}

/// <summary>The living components that want a call in every frame, in the order in which they were enabled.</summary>
internal sealed class HookList(Func<Type, bool> wants)
{
    private readonly Dictionary<Type, bool> _known = [];
    private readonly List<Component?> _components = [];
    private int _due;
    private bool _gaps;

    public static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);

    public void Add(Component component)
    {
        if (Wants(component.GetType())) _components.Add(component);
    }

    public void Remove(Component component)
    {
        if (!Wants(component.GetType())) return;
        // A gap, not a shift: the list may be running.
        _components[_components.LastIndexOf(component)] = null;
        _gaps = true;
    }

    /// <summary>Whoever comes later in this frame waits for the next one.</summary>
    public void Fix() => _due = _components.Count;

    public void Run(Action<Component> call)
    {
        for (var i = 0; i < _due; i++)
            if (_components[i] is { } component) Life.Guard(component, call);
        if (!_gaps) return;
        _components.RemoveAll(static component => component is null);
        _gaps = false;
    }

    private bool Wants(Type type)
    {
        if (!_known.TryGetValue(type, out var wanted)) _known[type] = wanted = wants(type);
        return wanted;
    }
}
