namespace Amberlyn.UiKit;

/// <summary>An icon that rises and fades where something was gained or lost.</summary>
public sealed class UIPopupIcon : UIBehaviourElement
{
    private const float Duration = 3, Rise = 20;

    private PopupIcons _icon;

    public required Picture IconImage { get; init; }

    public required Label Text { get; init; }

    public PopupIcons Icon
    {
        get => _icon;
        set
        {
            _icon = value;
            IconImage.Key = World.Content.PictureOf($"{Consts.Resources.Common.UiPopupIcons}/{value}");
        }
    }

    public string PopupText { get => Text.Text; set => Text.Text = value; }

    public override void Show(Action? callback = null, bool force = false)
    {
        callback?.Invoke();
        Tweens.Kill(this);
        var container = TweenContainer!;
        container.Alpha = 1;
        Node.Sequence()
            .Insert(0, ((UiNode)Node).AnchoredMoveTo(new Vector2(0, Rise), Duration).Relative())
            .Insert(Duration / 2, container.FadeTo(0, Duration / 2))
            .Key(this).OnComplete(() => UIElementsBehaviour.GetInstance(FormNames.ElementsMiddleUI)?.Despawn(this));
    }

    public override void Hide(Action? callback = null, bool force = false) => callback?.Invoke();

    [Template(UIElementsBehaviour.Folder + nameof(UIPopupIcon))]
    private static UiNode Create()
    {
        var (icon, text) = (Icon("Energy", 96), Text("-1", Styles.Title));
        var row = Row(8, icon, text).With(new CanvasGroup());
        return new UiNode().Add(row).With(new UIPopupIcon { TweenContainer = row.Get<CanvasGroup>(), IconImage = icon, Text = text });
    }
}
