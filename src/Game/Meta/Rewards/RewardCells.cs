using Amberlyn.Data.Balance;

namespace Amberlyn.Meta.Rewards;

/// <summary>A card for each reward, whichever table it comes from: its picture, and how much of it there is.</summary>
public static class RewardCells
{
    private const string Endless = "EnergyInfinite";

    public static UiNode Create(RewardData reward) => reward.Type switch
    {
        RewardTypes.Energy => Make(reward.Type, Endless, Duration(reward.Value)),
        RewardTypes.Booster => Make(reward.Type, reward.ItemId, $"x{reward.Value}"),
        _ => Make(reward.Type, reward.ItemId, $"+{reward.Value}"),
    };

    /// <summary>None, with a line in the log, for what the game cannot pay.</summary>
    public static UiNode? Create(IAPPayoutData payout)
    {
        switch (payout.PayoutType, payout.SubType)
        {
            case (PayoutType.Other, "Immortality"):
                return Make(RewardTypes.Energy, Endless, Duration((int)payout.Quantity));
            case (PayoutType.Currency, "Coins"):
                return Make(RewardTypes.Coins, "", $"+{payout.Quantity}");
            case (PayoutType.Currency, "Gems"):
                return Make(RewardTypes.Gems, "", $"+{payout.Quantity}");
            case (PayoutType.Resource, "Booster"):
                return Make(RewardTypes.Booster, payout.Data, $"x{payout.Quantity}");
            default:
                Log.Error($"Unexpected payout: {payout.PayoutType} {payout.SubType}");
                return null;
        }
    }

    /// <summary>"2 h 30 min"</summary>
    public static string Duration(int minutes)
    {
        var (hours, rest) = Math.DivRem(minutes, 60);
        var words = hours > 0 ? $"{hours} {ScriptLocalization.TIME_H}" : "";
        return rest > 0 ? $"{words} {rest} {ScriptLocalization.TIME_M}".TrimStart() : words;
    }

    private static UiNode Make(RewardTypes type, string subType, string amount)
    {
        var cell = UICompletedLevelRewardItem.Create();
        cell.SetIcon(type, subType);
        cell.CountText.Text = amount;
        return (UiNode)cell.Node;
    }
}
