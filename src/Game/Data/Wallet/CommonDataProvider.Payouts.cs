using Amberlyn.Data.Balance;
using Amberlyn.Level.Boosters;

namespace Amberlyn.Data.Wallet;

/// <summary>Lists of things that purchases, tasks, achievements and gifts pay.</summary>
public sealed partial class CommonDataProvider
{
    [StaticInject] private static IBoostersProvider _boostersProvider = null!;

    public IReadOnlyList<IAPPayoutData>? PayoutsDebt
    {
        get => SavesCommonData.PayoutsDebt;
        set => Change(common => common.PayoutsDebt = value?.ToList());
    }

    public bool ApplyPayouts(string cityId, IReadOnlyList<IAPPayoutData> payouts, AccrualType accrualType, BoosterScreenId screenId)
    {
        var unknown = payouts.FirstOrDefault(payout => !TryPay(cityId, payout, accrualType, screenId));
        if (unknown is not null) Log.Error(unknown.Problem);
        _playerSaves.SaveCommon();
        return unknown is null;
    }

    public void PayDebts(string cityId)
    {
        if (PayoutsDebt is not { } debt) return;
        ApplyPayouts(cityId, debt, AccrualType.Debt, BoosterScreenId.Unknown);
        PayoutsDebt = null;
    }

    private bool TryPay(string cityId, IAPPayoutData payout, AccrualType accrualType, BoosterScreenId screenId)
    {
        if (payout.Reward is not { } reward) return false;
        switch (reward.Type)
        {
            case RewardTypes.Energy:
                AddInfiniteLifes(reward.Value);
                break;
            case RewardTypes.Coins:
                CoinsAccrual(cityId, reward.Value, accrualType);
                break;
            case RewardTypes.Gems:
                GemsAccrual(reward.Value, accrualType);
                break;
            case RewardTypes.Booster:
                _boostersProvider.AddAvailableBooster(reward.ItemId, reward.Value);
                MessageRouter.Publish(new BoosterAccrualMessage(reward.ItemId, screenId, accrualType));
                break;
        }
        return true;
    }
}
