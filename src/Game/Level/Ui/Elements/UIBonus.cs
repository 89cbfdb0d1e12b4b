namespace Amberlyn.Level.Ui;

/// <summary>Shows the bonus coins of a combo beside the combo's display in the HUD.</summary>
public sealed class UIBonus : UIBehaviourElement
{
    private const string Item = UIElementsBehaviour.Folder + "BonusItem";

    /// <summary>
    /// Offset of the number from the centre of the combo's display, in units. The number appears below the bow at the display's left end.
    /// </summary>
    private static readonly Vector2 BelowBow = new(-1.16f, -0.56f);

    private Label? _currentItem;

    public void ShowBonus(int count, int combo)
    {
        Return();
        if (IdentityManager.GetIdentity("UI_GameHUD", "ComboRoot") is not { } anchor) return;
        var item = Pool.Spawn<Label>(Item, Node.ToLocal(anchor.Position + BelowBow), 0, Node)!;
        _currentItem = item;
        item.Text = $"+{count}";
        item.Alpha = 0;
        item.Node.Scale = new Vector2(0.33f);
        item.FadeTo(1, 0.15f).Delay(0.15f);
        item.FadeTo(0, 1).Delay(0.55f).Ease(Eases.CircIn);
        item.Node.Sequence().Interval(0.15f).Append(item.Node.ScaleTo(1.25f, 0.15f)).Append(item.Node.ScaleTo(1, 0.05f)).Interval(1.2f)
            .OnComplete(Return);
    }

    // Do not animate the whole element: each number that pops up has an animation of its own.
    public override void Show(Action? callback = null, bool force = false) => callback?.Invoke();

    public override void Hide(Action? callback = null, bool force = false) => callback?.Invoke();

    protected override void OnDisable() => Return();

    private void Return()
    {
        if (_currentItem is { } item) Pool.Despawn(item.Node);
        _currentItem = null;
    }

    [Template(UIElementsBehaviour.Folder + nameof(UIBonus))]
    private static UiNode Create() => new UiNode().With(new UIBonus());

    [Template(Item)]
    internal static Node CreateItem() => Text("", Styles.Outlined(44, "#A8561A") with { Colour = "#FFF0A0", LowerColour = "#FFB52E" });
}
