namespace Amberlyn.Engine;

/// <summary>Reacts to a click on its node; the look while pressed is the node's own business (<see cref="Pressed"/>).</summary>
public class Button : Widget, IPressHandler, IReleaseHandler, IClickHandler
{
    private bool _isPressed;
    private double _ignoreClicksUntil;

    public event Action? Clicked;

    /// <summary>True while the pointer holds it down.</summary>
    public event Action<bool>? Pressed;

    /// <summary>Somebody waits for its clicks.</summary>
    public bool HasHandler => Clicked is not null;

    /// <summary>Its click is paid for: the second half of a double click does not count, nor does a click on what has only just appeared.</summary>
    public bool IsCostly { get; set; }

    /// <summary>Ends all click handlers and sets this one.</summary>
    public void Only(Action handler) => Clicked = handler;

    public virtual void OnPress(PointerEvent pointer) => Press(Reacts);

    public virtual void OnRelease(PointerEvent pointer) => Press(false);

    public virtual void OnClick(PointerEvent pointer)
    {
        if (!Reacts || IsCostly && World.Clock.RealTime < _ignoreClicksUntil) return;
        _ignoreClicksUntil = World.Clock.RealTime + Pointer.DoubleClick;
        Clicked?.Invoke();
    }

    protected internal override void OnEnable() => _ignoreClicksUntil = World.Clock.RealTime + Pointer.DoubleClick;

    protected internal override void OnDisable() => Press(false);

    private void Press(bool pressed)
    {
        if (_isPressed == pressed) return;
        _isPressed = pressed;
        Pressed?.Invoke(pressed);
    }
}
