namespace Amberlyn.UiKit;

/// <summary>Information over a window that any press closes.</summary>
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
        // The click that opened it does not count.
        if (World.Input.WentDown && World.Clock.Frame > _shownAt) Hide();
    }
}
