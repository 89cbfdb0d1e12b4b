namespace Amberlyn.Meta;

/// <summary>Button with a price in gems. If the price is 0, it says "Collect" instead. Nothing uses it yet.</summary>
public sealed class UIBuyButton : View
{
    private readonly UiNode _iconPanel;
    private readonly Label _priceText;

    private UIBuyButton(float size) => (_iconPanel, _priceText) = (Icon("Gems", size * 1.2f), Text("", Styles.Outlined(size, Look.Green.Deep)));

    public Button Button => Get<Button>()!;

    public int Price
    {
        get;
        set
        {
            field = value;
            _iconPanel.Active = value >= 1;
            if (value >= 1) _priceText.SetNumber(value);
            else _priceText.Term = ScriptTerms.TAKE;
        }
    }

    public static UIBuyButton Create(float width, float height = 96)
    {
        var view = new UIBuyButton(height * 0.45f);
        view.Price = 0;
        return Pill(Look.Green, width, height, Row(8, view._iconPanel, view._priceText)).As(view);
    }
}
