using System.Diagnostics.CodeAnalysis;

namespace Amberlyn.Engine;

/// <summary>Behaviour or look of one <see cref="Node"/>. Its hooks are only called after the node has been added to a scene.</summary>
public abstract class Component
{
    private bool _enabled = true;

    /// <summary>Node to which this component was added; null before that.</summary>
    public Node Node { get; internal set; } = null!;

    /// <summary>Whether this component itself is switched on. <see cref="IsOn"/> also takes its node into account.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (Woken) Life.Settle(this);
        }
    }

    /// <summary>Whether this component is switched on and its node is active.</summary>
    public bool IsOn { get; internal set; }

    /// <summary>Whether the node still exists; also true before the component is added to one.</summary>
    public bool IsAlive => Node is null || Node.IsAlive;

    internal bool Woken { get; set; }

    internal bool Started { get; set; }

    /// <summary>Called once, when the node is active for the first time, even if this component is switched off.</summary>
    protected internal virtual void OnWake() { }

    protected internal virtual void OnEnable() { }

    /// <summary>Called once, before the first <see cref="OnUpdate"/>, but never during the call that added the component.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    protected internal virtual void OnDisable() { }

    /// <summary>Called at the end of the frame in which the node was destroyed, but only if <see cref="OnWake"/> was called before.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>Called when the game's window has come to the front (true) or another window has (false).</summary>
    protected internal virtual void OnFocus(bool focused) { }

    /// <summary>Called when the player minimises the game or switches to another window (true), and when the player comes back (false).</summary>
    protected internal virtual void OnPause(bool paused) { }

    protected internal virtual void OnQuit() { }

    /// <summary>Returns a copy for <see cref="Node.Copy"/> if this component affects the node's look; otherwise null.</summary>
    protected internal virtual Component? Copy() => null;

    protected Component Twin()
    {
        var twin = (Component)MemberwiseClone();
        (twin.Node, twin.IsOn, twin.Woken, twin.Started) = (null!, false, false, false);
        return twin;
    }

    /// <summary>Returns the component's node, so that a component can be passed wherever a node is expected. Throws if it has none yet.</summary>
    [return: NotNullIfNotNull(nameof(part))]
    public static implicit operator Node?(Component? part) =>
        part is null ? null : part.Node ?? throw new InvalidOperationException($"{part.GetType().Name} stands on no node yet");

    /// <summary>Returns the first component of this class or interface on the same node; null if there is none.</summary>
    protected T? Get<T>() where T : class => Node.Get<T>();
}
