using System.Reflection;

namespace Amberlyn.Engine;

/// <summary>Component with an animation that advances in every frame, after the tweens.</summary>
internal interface IAnimated
{
    void Step();
}

/// <summary>Calls one hook of all enabled components that have it, in the order in which they were enabled.</summary>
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
        // Clear the entry instead of removing it: the list may be iterating.
        _components[_components.LastIndexOf(component)] = null;
        _gaps = true;
    }

    /// <summary>Sets which components the next <see cref="Run"/> calls: those that are in the list now. Later ones wait for the next frame.</summary>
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
