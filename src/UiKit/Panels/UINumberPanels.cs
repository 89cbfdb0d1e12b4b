namespace Amberlyn.UiKit;

/// <summary>Shows how much the player has of one thing, for example gems.</summary>
public abstract class UINumberPanel : UIResourcePanel
{
    private int _number;

    protected UINumberPanel(RewardTypes type, string picture, float width, bool plus = false) : base(picture, width, plus) =>
        Icon = Pill.Icon.As(new IconBehaviour { Type = type });

    protected int Number
    {
        get => _number;
        set
        {
            _number = value;
            CountText.SetNumber(value);
        }
    }
}

public sealed class UIGemsPanel(float width) : UINumberPanel(RewardTypes.Gems, "Gems", width, plus: true)
{
    public int Gems { get => Number; set => Number = value; }
}

public sealed class UIFabricsPanel(float width) : UINumberPanel(RewardTypes.Fabrics, "Fabrics", width)
{
    private readonly PanelHint _hint = new(UIPopupHintPosition.Bottom, new Vector2(0, -30));

    public int Fabrics { get => Number; set => Number = value; }

    public void HintButtonClickedExecute() => _hint.Show(Node, "HINTS/HINT_12");
}

public sealed class UICoinsPanel(float width) : UINumberPanel(RewardTypes.Coins, "CoinsCity_1", width)
{
    private readonly PanelHint _hint = new(UIPopupHintPosition.Bottom, new Vector2(0, -30));

    public int Coins { get => Number; set => Number = value; }

    public void HintButtonClickedExecute() => _hint.Show(Node, "COINS_PANEL_HINT");
}

public sealed class UIPassesPanel(float width) : UINumberPanel(RewardTypes.Pass, "Pass", width)
{
    private readonly PanelHint _hint = new(UIPopupHintPosition.Bottom, new Vector2(0, -50));

    public int Passes { get => Number; set => Number = value; }

    /// <summary>Rays that appear for a moment when the player receives a pass.</summary>
    public UiNode PassRecieveFx { get; } = Piece("burst", 190).At(0, 0.5f, -85, 0);

    public void HintButtonClickedExecute() => _hint.Show(Icon?.Node ?? Node, "PASSES_PANEL_HINT");

    public void ShopPassRecieveFx()
    {
        Tweens.Kill(PassRecieveFx);
        PassRecieveFx.Active = true;
        PassRecieveFx.Scale = Vector2.Zero;
        PassRecieveFx.Sequence().Append(PassRecieveFx.ScaleTo(1, 0.3f).Ease(Eases.BackOut)).Interval(1)
            .Append(PassRecieveFx.ScaleTo(0, 0.3f)).Key(PassRecieveFx);
        Shine();
    }

    protected override void OnWake()
    {
        base.OnWake();
        PassRecieveFx.Active = false;
    }
}
