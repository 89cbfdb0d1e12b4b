using Amberlyn.Data.Balance;
using Amberlyn.Progress;

namespace Amberlyn.Data.Wallet;

/// <summary>Lists of things that purchases, tasks, achievements and gifts pay.</summary>
public sealed partial class CommonDataProvider
{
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

    private static bool TryPay(string cityId, IAPPayoutData payout, AccrualType accrualType, BoosterScreenId screenId)
    {
        if (payout.Reward is not { } reward) return false;
        Rewards.Pay(reward, cityId, accrualType, accrualType, screenId);
        return true;
    }
}
