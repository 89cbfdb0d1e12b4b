using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Data.Progress;

namespace Amberlyn.Tests.Data;

public sealed class PayoutTests : IDisposable
{
    private static readonly IAPPayoutData Coins = Pay(PayoutType.Currency, "Coins", 30);
    private static readonly IAPPayoutData Gems = Pay(PayoutType.Currency, "Gems", 4);
    private static readonly IAPPayoutData Lives = Pay(PayoutType.Other, "Immortality", 20.9);
    private static readonly IAPPayoutData Booster = Pay(PayoutType.Resource, "Booster", 2, "Macaron");
    private static readonly IAPPayoutData Unknown = Pay(PayoutType.Currency, "Booster", 1);

    private readonly LoadedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryKindOfPayoutIsPaid()
    {
        var stock = TestGame.Record<IBoostersProvider>();
        BoosterAccrualMessage? heard = null;
        MessageRouter.Subscribe<BoosterAccrualMessage>(message => heard = message);
        var (coins, gems) = (_game.Wallet.Coins, _game.Wallet.Gems);
        Assert.True(_game.Wallet.ApplyPayouts("City_1", [Coins, Gems, Lives, Booster], AccrualType.Purchase, BoosterScreenId.Promotion));
        Assert.Equal((coins + 30, gems + 4, 1200), (_game.Wallet.Coins, _game.Wallet.Gems, _game.Wallet.InfiniteLifesTime));
        Assert.Equal("AddAvailableBooster(Macaron, 2)", Assert.Single(stock));
        Assert.Equal(new BoosterAccrualMessage("Macaron", BoosterScreenId.Promotion, AccrualType.Purchase), heard);
    }

    /// <summary>Pays one reward of each kind, except for those that only levels pay.</summary>
    [Fact]
    public void EveryKindOfRewardCanBePaid()
    {
        foreach (var type in Enum.GetValues<RewardTypes>().Except([RewardTypes.Production, RewardTypes.Pass, RewardTypes.Fabrics]))
            Rewards.Pay(new() { Type = type, ItemId = "Macaron", Value = 1 }, "City_1");
        Problems.None(_game.World.Errors);
    }

    [Fact]
    public void DebtsArePaidOnceUpToTheFirstUnknownPayout()
    {
        var (coins, gems) = (_game.Wallet.Coins, _game.Wallet.Gems);
        _game.Wallet.PayoutsDebt = [Coins, Unknown, Gems];
        _game.Wallet.PayDebts("City_1");
        _game.Wallet.PayDebts("City_1");
        Assert.Equal((coins + 30, gems), (_game.Wallet.Coins, _game.Wallet.Gems));
        Assert.Null(_game.Wallet.PayoutsDebt);
        Assert.Equal("Unexpected subtype: Booster", Assert.Single(_game.World.Errors));
    }

    private static IAPPayoutData Pay(PayoutType type, string subType, double quantity, string data = "") =>
        new() { PayoutType = type, SubType = subType, Quantity = quantity, Data = data };
}
