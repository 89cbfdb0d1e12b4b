namespace Amberlyn.Meta;

/// <summary>Button with a price in coins, gems or both. If both are 0, it says "Free".</summary>
public sealed class UIBuyButtonCoinsGems : View
{
    private readonly UiNode _coinsPanel, _gemsPanel, _free;
    private readonly Label _coinsText, _gemsText;

    private UIBuyButtonCoinsGems(float size)
    {
        var style = Styles.Outlined(size, Look.Green.Deep);
        (_coinsText, _gemsText, _free) = (Text("", style), Text("", style), Text(ScriptTerms.FREE, style, room: size * 3));
        (_coinsPanel, _gemsPanel) = (Row(8, RewardIcon(size * 1.25f, RewardTypes.Coins), _coinsText), Row(6, Icon("Gems", size * 1.2f), _gemsText));
        Show(0, 0);
    }

    public Button Button => Get<Button>()!;

    public void Show(int coins, int gems)
    {
        _coinsText.SetNumber(coins);
        _gemsText.SetNumber(gems);
        (_coinsPanel.Active, _gemsPanel.Active, _free.Active) = (coins > 0, gems > 0, coins <= 0 && gems <= 0);
    }

    /// <param name="room">Width for the text beside the price, in design pixels.</param>
    public static UIBuyButtonCoinsGems Create(string words, float width, float size, float room, string? symbol = null)
    {
        var view = new UIBuyButtonCoinsGems(size);
        return Pill(Look.Green, width, 120, Row(18, symbol is null ? null : Symbol(symbol, size * 1.1f, Look.Green),
            Text(words, Styles.Outlined(size, Look.Green.Deep), room: room), view._coinsPanel, view._gemsPanel, view._free)).Costly().As(view);
    }
}
