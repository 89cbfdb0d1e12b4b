namespace Amberlyn.UiKit;

/// <summary>
/// A counter for something the player owns. It shows what its window's mediator sets, and its icon jumps when a flying reward
/// arrives at the panel's identity.
/// </summary>
public abstract class UIResourcePanel : Component
{
    private const float Punch = 0.3f, PunchDuration = 0.2f;

    private readonly Subscriptions _disp = new();
    private bool _showBuyButton = true, _showPromoLable;
    private Vector2? _iconScale;

    public event Action? BuyClicked;

    public required Label CountText { get; init; }

    public Label? ExtraCountText { get; init; }

    public Button? BuyButton { get; init; }

    public Node? PromoLable { get; init; }

    public IconBehaviour? Icon { get; init; }

    public bool ShowExtraCount { get; init; }

    public bool ShowBuyButton
    {
        get => _showBuyButton;
        set
        {
            if (_showBuyButton == value) return;
            _showBuyButton = value;
            BuyButton?.Node.Active = value;
        }
    }

    public bool ShowPromoLable
    {
        get => _showPromoLable;
        set
        {
            if (_showPromoLable == value) return;
            _showPromoLable = value;
            PromoLable?.Active = value;
        }
    }

    /// <summary>Plain words in place of a term.</summary>
    public string Count { get => CountText.Text; set => CountText.Text = value; }

    /// <summary>Follows the language.</summary>
    public string? CountTextTerm { get => CountText.Term; set => CountText.Term = value; }

    public string ExtraCount
    {
        get => ExtraCountText?.Text ?? "";
        set => ExtraCountText?.Text = value;
    }

    public void SetControlsVisibility()
    {
        BuyButton?.Node.Active = _showBuyButton;
        ExtraCountText?.Node.Active = ShowExtraCount;
    }

    public void BuyButtonExecute() => BuyClicked?.Invoke();

    protected override void OnWake()
    {
        SetControlsVisibility();
        BuyButton?.Clicked += BuyButtonExecute;
        _disp.Add(MessageRouter.Subscribe<DropArrivedMessage>(DropArrived));
    }

    protected override void OnDestroy() => _disp.Dispose();

    private void DropArrived(DropArrivedMessage msg)
    {
        if (Icon is null || msg.TargetIdentity is null || Get<Identity>() != msg.TargetIdentity) return;
        // A jump that is cut short must not leave the icon in another size.
        _iconScale ??= Icon.Node.Scale;
        Tweens.Kill(this);
        Icon.Node.Scale = _iconScale.Value;
        Icon.Node.PunchScale(new Vector2(Punch), PunchDuration).Key(this);
    }
}

/// <summary>A panel that counts one thing.</summary>
public abstract class UINumberPanel : UIResourcePanel
{
    private int _number;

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

public sealed class UIGemsPanel : UINumberPanel
{
    public int Gems { get => Number; set => Number = value; }
}

public sealed class UIFabricsPanel : UINumberPanel
{
    public int Fabrics { get => Number; set => Number = value; }
}

public sealed class UICoinsPanel : UINumberPanel
{
    private readonly PanelHint _hint = new("COINS_PANEL_HINT", new Vector2(0, -30));

    public int Coins { get => Number; set => Number = value; }

    public void HintButtonClickedExecute() => _hint.Show(Node);
}

public sealed class UIPassesPanel : UINumberPanel
{
    private readonly PanelHint _hint = new("PASSES_PANEL_HINT", new Vector2(0, -50));

    public int Passes { get => Number; set => Number = value; }

    /// <summary>Shines when a pass has come in.</summary>
    public required Node PassRecieveFx { get; init; }

    public void HintButtonClickedExecute() => _hint.Show(Icon?.Node ?? Node);

    public void ShopPassRecieveFx() => PassRecieveFx.Active = true;

    protected override void OnWake()
    {
        base.OnWake();
        PassRecieveFx.Active = false;
    }
}

/// <summary>One bubble that explains a panel until the player lets go of the pointer again.</summary>
internal sealed class PanelHint(string term, Vector2 offset)
{
    private UIPopupHint? _hint;

    public void Show(Node node)
    {
        if (_hint is { IsAlive: true } || UIElementsBehaviour.GetInstance(FormNames.ElementsTopUI) is not { } layer) return;
        _hint = layer.Spawn<UIPopupHint>(node.WorldBox.Centre);
        _hint?.Init(World.Terms.Translate(term) ?? term, UIPopupHintPosition.Bottom, offset, () =>
        {
            layer.Despawn(_hint);
            _hint = null;
        });
    }
}
