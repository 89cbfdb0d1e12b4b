using Amberlyn.Data.Balance;

namespace Amberlyn.Meta.Bank;

/// <summary>Icon and amount of one thing that is contained in a product of the bank.</summary>
public sealed class UIBankResource(float room = 0) : View
{
    public enum ResourceType { Gems, Coins, Immortality, ExtraMoney, SuperIron, Macaron }

    public Label CountText { get; } = Text("", Styles.Number, room: room);

    public ResourceType Type { get; init; }

    /// <summary>Shows how much of this resource a product contains. Changes nothing if it contains none.</summary>
    public void Init(IReadOnlyList<IAPPayoutData> payouts)
    {
        var name = Type == ResourceType.ExtraMoney ? Consts.Boosters.ExtraCoins : Type.ToString();
        var found = payouts.FirstOrDefault(payout => payout.SubType == name) ?? payouts.FirstOrDefault(payout => payout.Data == name);
        if (found is null) return;
        Node.Active = true;
        if (found.Reward is not { } reward) Log.Error(found.Problem);
        else CountText.Text = reward.Type switch
        {
            RewardTypes.Energy => $"{reward.Value / 60} h.",
            RewardTypes.Booster => $"x{found.Quantity}",
            _ => Label.Grouped(reward.Value),
        };
    }

    /// <summary>Creates the icon and amount of one resource, hidden until <see cref="Init"/> finds the resource in a product.</summary>
    public static UIBankResource Create(ResourceType type, float iconSize, float width)
    {
        var line = new UIBankResource(width - iconSize - 6) { Type = type };
        var icon = type switch
        {
            ResourceType.Gems => RewardIcon(iconSize, RewardTypes.Gems),
            ResourceType.Coins => RewardIcon(iconSize, RewardTypes.Coins),
            ResourceType.Immortality => RewardIcon(iconSize, RewardTypes.Energy, "EnergyInfinite"),
            ResourceType.ExtraMoney => RewardIcon(iconSize, RewardTypes.Booster, Consts.Boosters.ExtraCoins),
            _ => RewardIcon(iconSize, RewardTypes.Booster, $"{type}"),
        };
        return Row(6, icon, line.CountText).Aligned(0, 0.5f).Sized(width, iconSize).Hidden().As(line);
    }
}
