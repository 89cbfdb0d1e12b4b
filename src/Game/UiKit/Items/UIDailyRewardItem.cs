namespace Amberlyn.UiKit;

/// <summary>The card of one day's gift.</summary>
public sealed class UIDailyRewardItem : Component
{
    /// <summary>One kind of gift: shown only when there is any.</summary>
    public sealed record Gift(Node Group, Label CountText);

    public Node? Glow { get; init; }

    public required Label DayNumberText { get; init; }

    public required Label ButtonText { get; init; }

    public required Button Button { get; init; }

    public Picture? Background { get; init; }

    public string? ActiveBG { get; init; }

    public string? InactiveBG { get; init; }

    public Gift? Gems { get; init; }

    public Gift? Coins { get; init; }

    public Gift? Macarons { get; init; }

    public Gift? Irons { get; init; }

    public Gift? ExtraCoins { get; init; }

    public float EndSize { get; init; } = 1.05f;

    public float Duration { get; init; } = 0.5f;

    public Ease Ease { get; init; } = Eases.CircIn;

    /// <summary>Kept for the owner.</summary>
    public bool IsRewardReady { get; set; }

    public void InitRewards(int gems, int coins, int macaron, int iron, int extraCoins)
    {
        foreach (var (gift, count) in new[] { (Gems, gems), (Coins, coins), (Macarons, macaron), (Irons, iron), (ExtraCoins, extraCoins) })
        {
            gift?.Group.Active = count >= 1;
            gift?.CountText.SetNumber(count);
        }
    }

    public void SetVisibleGlow(bool isVisible)
    {
        if (Glow is null) return;
        Glow.Active = isVisible;
        Tweens.Kill(this);
        Glow.Scale = Vector2.One;
        if (isVisible) Glow.ScaleTo(EndSize, Duration).Ease(Ease).Loops(-1, LoopKind.BackAndForth).Key(this);
    }

    public void SetActiveBG() => Background?.Key = ActiveBG ?? Background.Key;

    public void SetInactiveBG() => Background?.Key = InactiveBG ?? Background.Key;

    public void SetButtonText(string text) => ButtonText.Text = text;

    public void SetButtonInteractable(bool interactable) => Button.Interactable = interactable;

    public void SetDayNumberText(string day) => DayNumberText.Text = string.Format(ScriptLocalization.DAY_FORMAT, day);

    protected override void OnDestroy() => Tweens.Kill(this);

    public static UiNode Create()
    {
        var glow = Piece("burst", 400).At(0.5f, 0.5f, 0, -30);
        glow.Part.Alpha = 0.8f;
        var ribbon = Ribbon("DAY_FORMAT", 300, 300, 84).At(0.5f, 0, 0, -26);
        var button = GreenButton("TAKE", 260, 96, size: 42).At(0.5f, 1, 0, -30);
        Gift[] gifts =
        [
            Line(RewardTypes.Gems), Line(RewardTypes.Coins),
            Line(RewardTypes.Booster, Consts.Boosters.Macaron), Line(RewardTypes.Booster, Consts.Boosters.SuperIron),
            Line(RewardTypes.Booster, Consts.Boosters.ExtraCoins),
        ];
        var card = Image("Art/Ui/day-card#plain", 340, 640)
            .Carry(glow, ribbon, Column(22, [.. gifts.Select(gift => gift.Group)]).Aligned(0, 0.5f).At(0.5f, 0.5f, 0, -16), button);
        return card.With(new UIDailyRewardItem
        {
            Glow = glow, DayNumberText = ribbon.Caption(), ButtonText = button.Caption(), Button = button,
            Background = card, ActiveBG = "Art/Ui/day-card#lit", InactiveBG = "Art/Ui/day-card#plain",
            Gems = gifts[0], Coins = gifts[1], Macarons = gifts[2], Irons = gifts[3], ExtraCoins = gifts[4],
        });

        static Gift Line(RewardTypes type, string subType = "")
        {
            var count = Text("", Styles.Big);
            return new Gift(Row(14, Icon("Gems", 92).With(new IconBehaviour { Type = type, SubType = subType }), count), count);
        }
    }
}
