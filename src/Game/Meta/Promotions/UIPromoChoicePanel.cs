using Amberlyn.Data.Balance;

namespace Amberlyn.Meta.Promotions;

/// <summary>One of the offers of a group, and what the store wants for it.</summary>
public sealed class UIPromoChoicePanel : View
{
    private UIPromoChoicePanel(PromotionData promotion, string? price) => (Promotion, IAPPrice) = (promotion, price);

    public PromotionData Promotion { get; }

    public string? IAPPrice { get; }

    public string SaleText => $"-{Promotion.SalePercent}%";

    /// <summary>Lies over a sheet that waits at the side.</summary>
    public Picture Shade { get; } = Image("Art/Ui/panel#Plain", 0, 0, Styles.Plum).Stretch();

    /// <summary>On a sheet of its own, to choose from several.</summary>
    public static UIPromoChoicePanel CreateSheet(PromotionData promotion, IReadOnlyList<IAPPayoutData> payouts, string? price)
    {
        var panel = new UIPromoChoicePanel(promotion, price);
        var inARow = payouts.Count switch { 1 => 1, <= 4 => 2, _ => 3 };
        var rows = (payouts.Count + inARow - 1) / inARow;
        var (width, height) = ((392f - 16 * (inARow - 1)) / inARow, (344f - 16 * (rows - 1)) / rows);
        var cells = payouts.Select(payout => UIPromoChoiceItem.Create(payout, width, height)).Chunk(inARow).Select(row => Row(16, [.. row]));
        return Panel(470, 440).Add(Column(16, [.. cells]).At(0.5f, 0.5f, 0, -4), panel.Shade).As(panel);
    }

    /// <summary>A row in the window of the one offer there is.</summary>
    public static UIPromoChoicePanel CreateRow(PromotionData promotion, IReadOnlyList<IAPPayoutData> payouts, string? price)
    {
        var width = payouts.Count > 3 ? 192 : 216;
        var panel = new UIPromoChoicePanel(promotion, price);
        return Row(20, [.. payouts.Select(payout => UIPromoChoiceItem.Create(payout, width, 212))]).At(0.5f, 0.5f).As(panel);
    }
}
