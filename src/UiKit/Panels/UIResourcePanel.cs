namespace Amberlyn.UiKit;

/// <summary>
/// Shows the player's amount of a resource, which the window's mediator sets. The icon grows for a moment when a flying reward arrives.
/// </summary>
public abstract class UIResourcePanel(string picture, float width, bool plus = false) : View
{
    private const float Punch = 0.3f, PunchDuration = 0.2f;

    private readonly Subscriptions _subscriptions = new();
    private readonly Particles _arrival = new("Arrival") { PlayOnEnable = false, Real = true };
    private bool _showBuyButton = true, _showPromoLable;
    private Vector2? _iconScale;

    public event Action? BuyClicked;

    public CounterPill Pill { get; } = Counter(picture, width, plus);

    public Label CountText => Pill.Count;

    public Label? ExtraCountText { get; init; }

    public Button? BuyButton => Pill.Plus?.Part;

    public Node? PromoLable { get; init; }

    /// <summary>Icon that grows for a moment when a flying reward arrives. If null, the panel ignores flying rewards.</summary>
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

    /// <summary>Text that is shown as it is. For a translated text use <see cref="CountTextTerm"/>.</summary>
    public string Count { get => CountText.Text; set => CountText.Text = value; }

    /// <summary>Term whose translation is shown.</summary>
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

    /// <summary>Returns the position to which rewards for this counter fly: that of its icon.</summary>
    public static Vector2 PlaceOf(Identity counter) => counter.Node.Get<UIResourcePanel>()?.Pill.Icon.WorldPosition ?? counter.Position;

    /// <summary>Plays the particles for a received reward.</summary>
    protected void Shine() => _arrival.Play();

    public void BuyButtonExecute() => BuyClicked?.Invoke();

    protected override void OnWake()
    {
        Pill.Icon.Add(Group(0, 0).With(_arrival).At(0.5f, 0.5f));
        SetControlsVisibility();
        BuyButton?.Clicked += BuyButtonExecute;
        _subscriptions.Hear<DropArrivedMessage>(DropArrived);
    }

    protected override void OnDestroy() => _subscriptions.Dispose();

    private void DropArrived(DropArrivedMessage msg)
    {
        if (Icon is null || msg.TargetIdentity is null || Get<Identity>() != msg.TargetIdentity) return;
        World.Sound.Play(msg.DropInfo.Type == RewardTypes.Coins ? "coin" : "gem");
        Shine();
        // Restore the icon's size first: it is wrong if the previous reward's animation was interrupted.
        _iconScale ??= Icon.Node.Scale;
        Tweens.Kill(this);
        Icon.Node.Scale = _iconScale.Value;
        Icon.Node.PunchScale(new Vector2(Punch), PunchDuration).Key(this);
    }
}
