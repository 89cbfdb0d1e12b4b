using Amberlyn.Data;

namespace Amberlyn.Tests.Data;

public sealed class WalletTests : IDisposable
{
    private readonly string _folder = TestWorld.MakeFolder();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void CoinsOfAnotherCityAreSaved()
    {
        using (var game = new SavedGame(_folder))
        {
            var told = 0;
            game.Wallet.CoinsChanged += _ => told++;
            game.Wallet.CoinsAccrual("City_2", 25, AccrualType.Reward);
            game.Saves.SaveCity("City_2");
            Assert.Equal((0, 1u), (told, game.Common.CoinsChanges));
        }
        using var next = new SavedGame(_folder);
        Assert.Equal(25, next.Saves.Data.City["City_2"].Coins);
    }

    [Fact]
    public void BalancesStayInRangeAndChangesAreReported()
    {
        using var game = new SavedGame(_folder);
        var told = new List<object>();
        game.Wallet.CoinsChanged += coins => told.Add(coins);
        using var accruals = MessageRouter.Subscribe<CoinsAccrualMessage>(told.Add);
        using var spends = MessageRouter.Subscribe<CoinsSpendMessage>(told.Add);

        game.Wallet.CoinsAccrual(null, -500, AccrualType.GameLose);
        game.Wallet.CoinsAccrual(null, 0, AccrualType.GameWin);
        game.Wallet.CoinsAccrual(null, int.MaxValue, AccrualType.GameWin);
        game.Wallet.CoinsAccrual(null, 1, AccrualType.GameWin);
        game.Wallet.CoinsSpend("City_1", int.MaxValue, "Upgrade", "bench");

        Assert.Equal(
            [
                0, new CoinsAccrualMessage(-500, AccrualType.GameLose),
                0,
                int.MaxValue, new CoinsAccrualMessage(int.MaxValue, AccrualType.GameWin),
                int.MaxValue, new CoinsAccrualMessage(1, AccrualType.GameWin),
                0, new CoinsSpendMessage(int.MaxValue, "Upgrade", "bench"),
            ],
            told);
        Assert.Equal((5u, int.MaxValue), (game.Common.CoinsChanges, game.Wallet.CoinsSpent));
    }
}
