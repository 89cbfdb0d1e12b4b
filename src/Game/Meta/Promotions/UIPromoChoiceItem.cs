using Amberlyn.Data.Balance;
using Amberlyn.Looks;
using Amberlyn.Meta.Rewards;

namespace Amberlyn.Meta.Promotions;

/// <summary>Creates the card for one thing that an offer contains, with its picture and amount.</summary>
public static class UIPromoChoiceItem
{
    /// <summary>Number of coins from which the picture shows a large heap instead of a small one.</summary>
    private const int Many = 4000;

    [StaticInject] private static IGameInstance _gameInstance = null!;

    public static UiNode Create(IAPPayoutData payout, float width, float height)
    {
        var quantity = (int)payout.Quantity;
        var size = height - 60;
        var (picture, words) = payout.Reward?.Type switch
        {
            RewardTypes.Gems => (PicturePaths.Gems(quantity), null),
            RewardTypes.Coins => ($"Art/Icons/Coins{(quantity < Many ? "Small" : "Large")}{_gameInstance.CurrentCity}", null),
            RewardTypes.Energy => ("Art/Icons/EnergyInfinite", RewardCells.Duration(quantity)),
            RewardTypes.Booster => ($"Art/Boosters/{payout.Data}", $"x{quantity}"),
            _ => ("", ""),
        };
        if (picture.Length == 0) Log.Error(payout.Problem);
        var amount = Text(words ?? "", Styles.Number, room: width - 16);
        if (words is null) amount.Part.SetNumber(quantity);
        var icon = Image(picture, size, size);
        icon.Part.KeepShape = true;
        return Card(width, height, null, Column(0, icon, amount).At(0.5f, 0.5f));
    }
}
