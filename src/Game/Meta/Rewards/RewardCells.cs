using Amberlyn.Data.Balance;

namespace Amberlyn.Meta.Rewards;

/// <summary>Creates cards that show the picture and amount of a reward.</summary>
public static class RewardCells
{
    public static UiNode Create(RewardData reward) => reward.Type switch
    {
        RewardTypes.Energy => Make(reward.Type, "EnergyInfinite", Duration(reward.Value)),
        RewardTypes.Booster => Make(reward.Type, reward.ItemId, $"x{reward.Value}"),
        _ => Make(reward.Type, reward.ItemId, $"+{Label.Grouped(reward.Value)}"),
    };

    /// <summary>Creates the card for a part of a purchase. Returns null and logs an error if the game does not know this kind of reward.</summary>
    public static UiNode? Create(IAPPayoutData payout)
    {
        if (payout.Reward is { } reward) return Create(reward);
        Log.Error(payout.Problem);
        return null;
    }

    /// <summary>Returns a duration as text, for example "2 h 30 min".</summary>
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
