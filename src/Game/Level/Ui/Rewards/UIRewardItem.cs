namespace Amberlyn.Level.Ui;

/// <summary>Gift box that opens and shows an item. Nothing uses it yet.</summary>
public sealed class UIRewardItem : View
{
    private readonly Figure _boxAnimation = new("GiftBox");
    private readonly UiNode _itemParent = new("item") { AnchoredPosition = new Vector2(0, 90) };

    public float ItemScaleDelay { get; init; } = 0.9f;

    public float ItemScaleDuration { get; init; } = 0.4f;

    public Ease ItemScaleEase { get; init; } = Eases.BackOut;

    public void Init(UiNode item, bool showShining, Action? onComplete = null)
    {
        Tweens.Kill(this);
        _itemParent.DestroyChildren();
        _itemParent.Add(item);
        item.Scale = Vector2.Zero;
        var shine = new UiNode("shine").With(new Particles("Shine")).Hidden();
        _itemParent.Add(shine);
        _boxAnimation.Play("open");
        _itemParent.Sequence().Interval(ItemScaleDelay).Append(item.ScaleTo(1, ItemScaleDuration).Ease(ItemScaleEase))
            .Call(() => shine.Active = showShining).Key(this).OnComplete(() => onComplete?.Invoke());
    }

    public static UIRewardItem Create()
    {
        var reward = new UIRewardItem();
        reward._boxAnimation.SetSkins("simple");
        return Group(300, 312, new UiNode("box") { Size = new Vector2(300, 312) }.With(reward._boxAnimation), reward._itemParent).As(reward);
    }
}
