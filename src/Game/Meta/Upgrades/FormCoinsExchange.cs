namespace Amberlyn.Meta.Upgrades;

/// <summary>Offers an upgrade to players with too few coins: they pay all their coins, and gems for the rest.</summary>
public sealed class FormCoinsExchange : BackForm
{
    private readonly Label _currentCoinsText = Text("", Styles.Big with { Size = 64 }, room: 320);

    public UIBuyButtonCoinsGems BuyButton { get; } = UIBuyButtonCoinsGems.Create(ScriptTerms.BUY, 600, 46, room: 190);

    public void Init(int currentCoins, int requiredCoins, int requiredGems)
    {
        _currentCoinsText.Text = Label.Grouped(currentCoins, requiredCoins);
        BuyButton.Show(currentCoins, requiredGems);
    }

    [Template(UIManager.Folder + FormNames.CoinsExchange)]
    private static Node Create()
    {
        var form = new FormCoinsExchange { ShowFader = true };
        return new Window(820, 580, ScriptTerms.NOT_ENOUGH_COINS_TITLE,
            Card(460, 130, null, Row(18, RewardIcon(96, RewardTypes.Coins), form._currentCoinsText).At(0.5f, 0.5f)),
            Text(ScriptTerms.BUY_UPGRADE_EXCHANGE, wrap: 560), form.BuyButton.Node).At(0.5f, 0.5f, 0, 70)
                .AsForm(form, "ui_popup", new FormCoinsExchangeMediator());
    }
}
