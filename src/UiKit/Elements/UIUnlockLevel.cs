namespace Amberlyn.UiKit;

/// <summary>Shows at which level an item becomes available. Only the developers' gallery of widgets uses it yet.</summary>
public sealed class UIUnlockLevel : UIBehaviourElement
{
    private int _value;

    public Label TextLabel { get; } = Text("", Styles.Small);

    public int Value
    {
        get => _value;
        set
        {
            _value = value;
            Refresh();
        }
    }

    public override void Show(Action? callback = null, bool force = false)
    {
        World.Terms.Changed -= Refresh;
        World.Terms.Changed += Refresh;
        Node.Active = true;
        callback?.Invoke();
    }

    public override void Hide(Action? callback = null, bool force = false)
    {
        World.Terms.Changed -= Refresh;
        Node.Active = false;
        callback?.Invoke();
    }

    protected override void OnDestroy() => World.Terms.Changed -= Refresh;

    private void Refresh() => TextLabel.Text = string.Format(ScriptLocalization.LOCKED_BOOSTER_DESCRIPTION, _value);

    public static UIUnlockLevel Create()
    {
        var view = new UIUnlockLevel();
        return Behind("Art/Ui/caption#pill", Row(8, Icon("lock", 32), view.TextLabel).Padded(20, 5, 22, 9)).As(view);
    }
}
