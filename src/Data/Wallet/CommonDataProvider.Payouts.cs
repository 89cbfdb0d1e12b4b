using Amberlyn.Data.Balance;
using Amberlyn.Data.Progress;

namespace Amberlyn.Data.Wallet;

/// <content>Payouts of purchases, daily tasks, achievements and gifts.</content>
public sealed partial class CommonDataProvider
{
    public IReadOnlyList<IAPPayoutData>? PayoutsDebt
    {
        get => SavesCommonData.PayoutsDebt;
        set => Change(common => common.PayoutsDebt = value?.ToList());
    }

    public bool ApplyPayouts(string cityId, IReadOnlyList<IAPPayoutData> payouts, AccrualType accrualType, BoosterScreenId screenId)
    {
        var known = payouts.TakeWhile(static payout => payout.Reward is not null).ToArray();
        foreach (var payout in known) Rewards.Pay(payout.Reward!, cityId, accrualType, accrualType, screenId);
        var isComplete = known.Length == payouts.Count;
        if (!isComplete) Log.Error(payouts[known.Length].Problem);
        _playerSaves.SaveCommon();
        return isComplete;
    }

    public void PayDebts(string cityId)
    {
        if (PayoutsDebt is not { } debt) return;
        ApplyPayouts(cityId, debt, AccrualType.Debt, BoosterScreenId.Unknown);
        PayoutsDebt = null;
    }
}
