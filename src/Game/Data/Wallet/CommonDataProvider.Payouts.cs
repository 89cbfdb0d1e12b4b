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
        if (unknown is { PayoutType: PayoutType.Item }) Log.Error($"Unexpected payout type: {unknown.PayoutType}");
        else if (unknown is not null) Log.Error($"Unexpected subtype: {unknown.SubType}");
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
        var quantity = (int)payout.Quantity;
        switch (payout.PayoutType, payout.SubType)
        {
            case (PayoutType.Other, "Immortality"):
                AddInfiniteLifes(quantity);
                return true;
            case (PayoutType.Currency, "Coins"):
                CoinsAccrual(cityId, quantity, accrualType);
                return true;
            case (PayoutType.Currency, "Gems"):
                GemsAccrual(quantity, accrualType);
                return true;
            case (PayoutType.Resource, "Booster"):
                _boostersProvider.AddAvailableBooster(payout.Data, quantity);
                MessageRouter.Publish(new BoosterAccrualMessage(payout.Data, screenId, accrualType));
                return true;
            default:
                return false;
        }
    }
}
