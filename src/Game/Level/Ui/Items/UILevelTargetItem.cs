namespace Amberlyn.Level.Ui;

/// <summary>One thing that a level asks for: picture, number, what it means, and whether it was reached.</summary>
public sealed class UILevelTargetItem : View
{
    private readonly PanelHint _hint = new(UIPopupHintPosition.Top, new Vector2(0, 50));
    private string _description = "";

    public required UILevelTargetIcon Icon { get; init; }

    public Label? Text { get; init; }

    public Label? Description { get; init; }

    public UICheckmark? CheckGoodIcon { get; init; }

    public Node? CheckBadIcon { get; init; }

    public bool IsGoodIconChecked { set => CheckGoodIcon?.SetActiveCheckmark(value, 0.5f); }

    public bool IsBadIconChecked { set => CheckBadIcon?.Active = value; }

    public void Init(string text, string description, LevelTargetType type)
    {
        Reset(text, description);
        Icon.Init(type);
    }

    public void Init(string text, string description, LevelConditionType type)
    {
        Reset(text, description);
        Icon.Init(type);
    }

    public void Init(string text, string description, LevelLoseConditionType type)
    {
        Reset(text, description);
        Icon.Init(type);
    }

    public void Init(string text, string description, string orderId)
    {
        Reset(text, description);
        Icon.Init(orderId, useMiniIcon: false);
    }

    /// <summary>Says what the picture means until the pointer is released.</summary>
    public void ClickExecute() => _hint.Show(Node, _description);

    /// <summary>A picture with a mark, for places where the number stands elsewhere.</summary>
    public static UILevelTargetItem CreateIcon(float size)
    {
        var mark = size * 0.5f;
        var item = new UILevelTargetItem { Icon = UILevelTargetIcon.Create(size), CheckGoodIcon = UICheckmark.Create(mark), CheckBadIcon = Piece("cross-badge", mark) };
        return Pressable(size, size, item.Icon, item.CheckGoodIcon.At(1, 1, mark * 0.25f, mark * 0.25f), ((UiNode)item.CheckBadIcon).At(1, 1, mark * 0.25f, mark * 0.25f))
            .Clicked(item.ClickExecute).As(item);
    }

    private void Reset(string text, string description)
    {
        CheckGoodIcon?.SetActiveCheckmark(false, 0);
        CheckBadIcon?.Active = false;
        Text?.Text = text;
        Text?.Node.Active = text != "";
        Description?.Text = description;
        _description = description;
    }
}
