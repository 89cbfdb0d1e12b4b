using Amberlyn.Data.Balance;

namespace Amberlyn.Meta.Promotions;

/// <summary>Contents of one offer, with its price in the store.</summary>
public sealed class UIPromoChoicePanel : View
{
    private UIPromoChoicePanel(PromotionData promotion, string? price) => (Promotion, IAPPrice) = (promotion, price);

    public PromotionData Promotion { get; }

    public string? IAPPrice { get; }

    public string SaleText => $"-{Promotion.SalePercent}%";

    /// <summary>Dark layer over the sheet, visible while another offer is the current one.</summary>
    public Picture Shade { get; } = Image("Art/Ui/panel#Plain", 0, 0, Styles.Plum).Stretch();

    /// <summary>Creates the offer as a sheet, for a window with several offers.</summary>
    public static UIPromoChoicePanel CreateSheet(PromotionData promotion, IReadOnlyList<IAPPayoutData> payouts, string? price)
    {
        var panel = new UIPromoChoicePanel(promotion, price);
        var inARow = payouts.Count switch { 1 => 1, <= 4 => 2, _ => 3 };
        var rows = (payouts.Count + inARow - 1) / inARow;
        var (width, height) = ((392f - 16 * (inARow - 1)) / inARow, (344f - 16 * (rows - 1)) / rows);
        var cells = payouts.Select(payout => UIPromoChoiceItem.Create(payout, width, height)).Chunk(inARow).Select(row => Row(16, [.. row]));
        return Panel(470, 440).Add(Column(16, [.. cells]).At(0.5f, 0.5f, 0, -4), panel.Shade).As(panel);
    }

    /// <summary>Creates the offer as a row, for a window with only one offer.</summary>
    public static UIPromoChoicePanel CreateRow(PromotionData promotion, IReadOnlyList<IAPPayoutData> payouts, string? price)
    {
        var width = payouts.Count > 3 ? 192 : 216;
        var panel = new UIPromoChoicePanel(promotion, price);
        return Row(20, [.. payouts.Select(payout => UIPromoChoiceItem.Create(payout, width, 212))]).At(0.5f, 0.5f).As(panel);
    }
}
