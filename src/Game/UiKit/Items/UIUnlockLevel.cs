namespace Amberlyn.UiKit;

/// <summary>Tells from which level on something is open.</summary>
public sealed class UIUnlockLevel : UIBehaviourElement
{
    private int _value;

    public required Label TextLabel { get; init; }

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

    public static UiNode Create()
    {
        var text = Text("", Styles.Small);
        return Behind("Art/Ui/caption#pill", Row(8, Icon("lock", 32), text).Padded(20, 5, 22, 9))
            .With(new UIUnlockLevel { TextLabel = text });
    }
}
