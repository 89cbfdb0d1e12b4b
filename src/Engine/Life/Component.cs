using System.Diagnostics.CodeAnalysis;

namespace Amberlyn.Engine;

/// <summary>Behaviour or look of one <see cref="Node"/>. Its hooks run only while the node stands in the living tree.</summary>
public abstract class Component
{
    private bool _enabled = true;

    /// <summary>The node that carries this component; set once, when it is added.</summary>
    public Node Node { get; internal set; } = null!;

    /// <summary>This component's own switch.</summary>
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

    /// <summary>Whether it runs now: node active and component enabled.</summary>
    public bool IsOn { get; internal set; }

    /// <summary>False once the node has been destroyed.</summary>
    public bool IsAlive => Node is null || Node.IsAlive;

    internal bool Woken { get; set; }

    internal bool Started { get; set; }

    /// <summary>Once, at the first moment the node is active, even when the component is switched off.</summary>
    protected internal virtual void OnWake() { }

    protected internal virtual void OnEnable() { }

    /// <summary>Once, before the first <see cref="OnUpdate"/>, never inside the call that created the component.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    protected internal virtual void OnDisable() { }

    /// <summary>At the end of the frame in which the node was destroyed, only after <see cref="OnWake"/> ran.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>The game loses or gains the player's attention (another window in front).</summary>
    protected internal virtual void OnFocus(bool focused) { }

    /// <summary>The player has left the window or come back.</summary>
    protected internal virtual void OnPause(bool paused) { }

    protected internal virtual void OnQuit() { }

    /// <summary>A sleeping twin for <see cref="Node.Copy"/>, where this component is a part of what is seen; else none.</summary>
    protected internal virtual Component? Copy() => null;

    protected Component Twin()
    {
        var twin = (Component)MemberwiseClone();
        (twin.Node, twin.IsOn, twin.Woken, twin.Started) = (null!, false, false, false);
        return twin;
    }

    /// <summary>A component stands for its node wherever one is wanted.</summary>
    [return: NotNullIfNotNull(nameof(part))]
    public static implicit operator Node?(Component? part) =>
        part is null ? null : part.Node ?? throw new InvalidOperationException($"{part.GetType().Name} stands on no node yet");

    /// <summary>First component of this class or interface on the same node.</summary>
    protected T? Get<T>() where T : class => Node.Get<T>();
}
