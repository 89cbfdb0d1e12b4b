using Amberlyn.Data.Balance;

namespace Amberlyn.UiKit;

/// <summary>One line of what a product of the bank pays out.</summary>
public sealed class UIBankResource : View
{
    public enum ResourceType { Gems, Coins, ExtraMoney, SuperIron, Macaron }

    public Label CountText { get; } = Text("", Styles.Number);

    public ResourceType Type { get; init; }

    /// <summary>Shows the payout of this line's kind; without one the line stays as it is.</summary>
    public void Init(IReadOnlyList<IAPPayoutData> payouts)
    {
        var name = Type == ResourceType.ExtraMoney ? Consts.Boosters.ExtraCoins : Type.ToString();
        var found = payouts.FirstOrDefault(payout => payout.SubType == name) ?? payouts.FirstOrDefault(payout => payout.Data == name);
        if (found is null) return;
        switch (found.PayoutType, found.SubType)
        {
            case (PayoutType.Other, "Immortality"):
                CountText.Text = $"{(int)found.Quantity / 60} h.";
                break;
            case (PayoutType.Currency, "Gems" or "Coins"):
                CountText.Text = $"{found.Quantity}";
                break;
            case (PayoutType.Resource, "Booster"):
                CountText.Text = $"x{found.Quantity}";
                break;
            case (PayoutType.Other or PayoutType.Currency or PayoutType.Resource, _):
                Log.Error($"Unexpected subtype: {found.SubType}");
                break;
            default:
                Log.Error($"Unexpected payout type: {found.PayoutType}");
                break;
        }
    }
}
