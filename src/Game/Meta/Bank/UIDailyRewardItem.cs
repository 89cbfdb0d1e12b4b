namespace Amberlyn.Meta.Bank;

public sealed class UIDailyRewardItem : View
{
    /// <summary>Icon and amount of one kind of reward, such as gems; hidden if the day's reward does not contain it.</summary>
    public sealed record Gift(Node Group, Label CountText);

    private const float EndSize = 1.05f, Duration = 0.5f;

    public Picture Glow { get; } = Piece("burst", 400).At(0.5f, 0.5f, 0, -30);

    public Node Ribbon { get; } = Ribbon("DAY_FORMAT", 300, 300, 84).At(0.5f, 0, 0, -26);

    public Button Button { get; } = GreenButton("TAKE", 260, 96, size: 42).At(0.5f, 1, 0, -30);

    public Picture Background { get; } = Image("Art/Ui/day-card#plain", 340, 640);

    public Gift Gems { get; } = Line(RewardTypes.Gems);

    public Gift Coins { get; } = Line(RewardTypes.Coins);

    public Gift Macarons { get; } = Line(RewardTypes.Booster, Consts.Boosters.Macaron);

    public Gift Irons { get; } = Line(RewardTypes.Booster, Consts.Boosters.SuperIron);

    public Gift ExtraCoins { get; } = Line(RewardTypes.Booster, Consts.Boosters.ExtraCoins);

    /// <summary>Whether the player can take the reward now. The card itself does not use it, only <see cref="FormBankMediator"/>.</summary>
    public bool IsRewardReady { get; set; }

    public void InitRewards(int gems, int coins, int macaron, int iron, int extraCoins)
    {
        foreach (var (gift, count) in new[] { (Gems, gems), (Coins, coins), (Macarons, macaron), (Irons, iron), (ExtraCoins, extraCoins) })
        {
            gift.Group.Active = count >= 1;
            gift.CountText.SetNumber(count);
        }
    }

    public void SetVisibleGlow(bool isVisible)
    {
        var glow = Glow.Node;
        glow.Active = isVisible;
        Tweens.Kill(this);
        glow.Scale = Vector2.One;
        if (isVisible) glow.ScaleTo(EndSize, Duration).Ease(Eases.CircIn).Loops(-1, LoopKind.BackAndForth).Key(this);
    }

    public void SetActiveBG() => Background.Key = "Art/Ui/day-card#lit";

    public void SetInactiveBG() => Background.Key = "Art/Ui/day-card#plain";

    public void SetButtonText(string text) => Button.Caption().Text = text;

    public void SetButtonInteractable(bool interactable) => Button.Interactable = interactable;

    public void SetDayNumberText(string day) => Ribbon.Caption().Text = string.Format(ScriptLocalization.DAY_FORMAT, day);

    protected override void OnDestroy() => Tweens.Kill(this);

    public static UIDailyRewardItem Create()
    {
        var item = new UIDailyRewardItem { Glow = { Alpha = 0.8f } };
        var gifts = Column(22, item.Gems.Group, item.Coins.Group, item.Macarons.Group, item.Irons.Group, item.ExtraCoins.Group);
        return item.Background.Node.Add(item.Glow, item.Ribbon, gifts.Aligned(0, 0.5f).At(0.5f, 0.5f, 0, -16), item.Button).As(item);
    }

    private static Gift Line(RewardTypes type, string subType = "")
    {
        var count = Text("", Styles.Big);
        return new Gift(Row(14, RewardIcon(92, type, subType), count), count);
    }
}
