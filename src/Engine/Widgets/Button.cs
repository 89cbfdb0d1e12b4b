namespace Amberlyn.Engine;

/// <summary>Reacts to a click on its node; the look while pressed is the node's own business (<see cref="Pressed"/>).</summary>
public class Button : Component, IPressHandler, IReleaseHandler, IClickHandler
{
    /// <summary>Off: it takes presses and does nothing with them.</summary>
    public bool Interactable { get; set; } = true;

    public event Action? Clicked;

    /// <summary>True while the pointer holds it down.</summary>
    public event Action<bool>? Pressed;

    /// <summary>Ends all click handlers and sets this one.</summary>
    public void Only(Action handler) => Clicked = handler;

    public virtual void OnPress(PointerEvent pointer)
    {
        if (Interactable) Pressed?.Invoke(true);
    }

    public virtual void OnRelease(PointerEvent pointer) => Pressed?.Invoke(false);

    public virtual void OnClick(PointerEvent pointer)
    {
        if (Interactable) Clicked?.Invoke();
    }
}
