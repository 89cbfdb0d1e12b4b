namespace Amberlyn.UiKit;

/// <summary>Information over a window that any press closes.</summary>
public class UIInfoPopup : UIBehaviourElement
{
    public override void Show(Action? callback = null, bool force = false)
    {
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
        if (World.Input.WentDown) Hide();
    }
}
