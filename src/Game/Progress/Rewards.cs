using Amberlyn.Data.Balance;
using Amberlyn.Level.Boosters;

namespace Amberlyn.Progress;

/// <summary>Pays what is the same wherever it was won.</summary>
internal static class Rewards
{
    [StaticInject] private static IBoostersProvider _boostersProvider = null!;
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    public static void Pay(RewardData reward, string city)
    {
        switch (reward.Type)
        {
            case RewardTypes.Booster:
                _boostersProvider.AddAvailableBooster(reward.ItemId, reward.Value);
                break;
            case RewardTypes.Coins:
                _commonDataProvider.CoinsAccrual(city, reward.Value, AccrualType.Reward);
                break;
            case RewardTypes.Gems:
                _commonDataProvider.GemsAccrual(reward.Value, AccrualType.LevelReward);
                break;
            case RewardTypes.Energy when reward.ItemId == "Max":
                _commonDataProvider.IsFullLives = true;
                break;
            case RewardTypes.Energy when reward.ItemId == "Infinite":
                _commonDataProvider.AddInfiniteLifes(reward.Value);
                break;
            case RewardTypes.Energy:
                _commonDataProvider.Lives += reward.Value;
                break;
        }
    }
}
