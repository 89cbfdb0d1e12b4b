namespace Amberlyn.UiKit;

/// <summary>Shows information in front of a window until the player presses anywhere.</summary>
public class UIInfoPopup : UIBehaviourElement
{
    /// <summary>Seconds in which a further press belongs to the one that has opened the popup, as in a double click.</summary>
    private const float DoubleClick = 0.5f;

    private double _shownAt;

    public override void Show(Action? callback = null, bool force = false)
    {
        _shownAt = World.Clock.RealTime;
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
        if (World.Input.WentDown && World.Clock.RealTime - _shownAt >= DoubleClick) Hide();
    }
}
