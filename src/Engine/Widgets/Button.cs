namespace Amberlyn.Engine;

/// <summary>Reacts to clicks on its node. How the button looks while it is pressed is up to those who subscribe to <see cref="Pressed"/>.</summary>
public class Button : Widget, IPressHandler, IReleaseHandler, IClickHandler
{
    private bool _isPressed;
    private double _newUntil;

    public event Action? Clicked;

    /// <summary>Raised with true when the button is pressed and with false when it is released.</summary>
    public event Action<bool>? Pressed;

    /// <summary>Whether anything is subscribed to <see cref="Clicked"/>.</summary>
    public bool HasHandler => Clicked is not null;

    /// <summary>
    /// Whether a click costs the player something. The second half of a double click, even of a slow one, then has no effect, nor has a press on a button
    /// that has only now appeared by itself.
    /// </summary>
    public bool IsCostly { get; set; }

    /// <summary>Whether the button has just appeared, but not as the answer to a click.</summary>
    internal bool IsNew => World.Clock.RealTime < _newUntil;

    /// <summary>Replaces all subscribers of <see cref="Clicked"/> with this one.</summary>
    public void Only(Action handler) => Clicked = handler;

    /// <summary>Lets a costly button that has just appeared take presses at once, because the player has asked for it.</summary>
    public void TakePressesAtOnce() => _newUntil = 0;

    public virtual void OnPress(PointerEvent pointer) => Press(Reacts);

    public virtual void OnRelease(PointerEvent pointer) => Press(false);

    public virtual void OnClick(PointerEvent pointer)
    {
        if (Reacts) Clicked?.Invoke();
    }

    protected internal override void OnEnable() => _newUntil = World.Input.Pointer.HasJustClicked ? 0 : World.Clock.RealTime + Pointer.DoubleClick;

    protected internal override void OnDisable() => Press(false);

    private void Press(bool pressed)
    {
        if (_isPressed == pressed) return;
        _isPressed = pressed;
        Pressed?.Invoke(pressed);
    }
}
