namespace Amberlyn.UiKit;

/// <summary>Shows information in front of a window until the player presses anywhere.</summary>
public class UIInfoPopup : UIBehaviourElement
{
    private int _shownAt;

    public override void Show(Action? callback = null, bool force = false)
    {
        _shownAt = World.Clock.Frame;
        Node.Active = true;
        base.Show(callback, force);
    }

    public override void Hide(Action? callback = null, bool force = false) => base.Hide(() =>
    {
        Node.Active = false;
        callback?.Invoke();
    }, force);

    protected override void OnUpdate()
    {
        // Ignore the click that opened the popup, and the second half of a double click.
        if (World.Input.WentDown && !World.Input.IsDoubleClick && World.Clock.Frame > _shownAt) Hide();
    }
}
