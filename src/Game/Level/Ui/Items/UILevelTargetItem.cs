using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Ui;

/// <summary>Shows a target or condition of a level: its picture, number and explanation, and whether the player has met it.</summary>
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

    public void Init(LevelTargetData target, string text = "")
    {
        Reset(text, LevelTerms.Of("TARGET", target.Type));
        Icon.Init(target);
    }

    public void Init(LevelConditionType type, string text = "")
    {
        Reset(text, LevelTerms.Of("CONDITION", type));
        Icon.Init(type);
    }

    /// <param name="wasMade">Whether the player has made this mistake and lost the level by it.</param>
    public void Init(LevelLoseConditionType type, bool wasMade = false)
    {
        Reset("", LevelTerms.Of(wasMade ? "PRESTART/LOSE_CONDITION" : "LOSE_CONDITION", type));
        Icon.Init(type);
    }

    /// <summary>Explains the picture in a hint that stays until the next tap.</summary>
    public void ClickExecute() => _hint.Show(Node, _description);

    /// <summary>Creates only the picture with a check mark or cross, for places where the number is shown elsewhere.</summary>
    /// <param name="ground">Colour of a disc behind the picture; null: none. On a window, pale pictures would vanish without it.</param>
    public static UILevelTargetItem CreateIcon(float size, Colour? ground = null)
    {
        var mark = size * 0.5f;
        var item = new UILevelTargetItem { Icon = UILevelTargetIcon.Create(size), CheckGoodIcon = UICheckmark.Create(mark),
            CheckBadIcon = Piece("cross-badge", mark) };
        var disc = ground is { } colour ? Image("Art/Ui/disc", size * 1.4f, size * 1.4f, colour).At(0.5f, 0.5f) : null;
        return Pressable(size, size, disc, item.Icon, item.CheckGoodIcon.At(1, 1, mark * 0.25f, mark * 0.25f),
            ((UiNode)item.CheckBadIcon).At(1, 1, mark * 0.25f, mark * 0.25f))
            .Clicked(item.ClickExecute).As(item);
    }

    /// <summary>Creates a card with the picture, the number and the explanation.</summary>
    /// <param name="wrap">Width at which the explanation breaks into lines, in design pixels; 0: it stays on one line.</param>
    public static UILevelTargetItem CreateLine(float wrap = 0)
    {
        var item = new UILevelTargetItem
        {
            Icon = UILevelTargetIcon.Create(76),
            Text = Text("", Styles.Number with { Size = 40 }),
            Description = Text("", Styles.Small, wrap, align: TextAlign.Left),
        };
        var card = Behind("Art/Ui/card", Row(12, item.Icon, Column(0, item.Text, item.Description).Aligned(0, 0.5f)).Padded(18, 12, 22, 12));
        ((Ui<Picture>)card.Children[0]).Part.Tint = Styles.Card;
        card.Part.AtLeast = new Vector2(230, 104);
        return card.With(new HitArea(), Pressed(item.ClickExecute), new ButtonEventSounds { ClickSound = Consts.Sounds.Click }).As(item);
    }

    private static Button Pressed(Action handler)
    {
        var button = new Button();
        button.Clicked += handler;
        return button;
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
