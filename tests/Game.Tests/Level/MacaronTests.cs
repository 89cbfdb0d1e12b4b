using Amberlyn.Data;
using Amberlyn.Level.Boosters;
using Amberlyn.Level.Customers;

namespace Amberlyn.Tests.Level;

public sealed class MacaronTests
{
    /// <summary>The player has pressed the macaron while she was serving. The shop opens under her hand.</summary>
    [Fact]
    public void ATapMeantForACustomerBuysNoMacarons()
    {
        using var game = new PlayedGame("Game-City_1-58");
        var wallet = Locator.Resolve<ICommonDataProvider>()!;
        var gems = wallet.Gems;
        game.Until(() => Locator.Resolve<CharactersSystem>()!.IsStarted);
        game.World.Tap(Scenes.FindAll<UIBoosterItem>().Single().Node);
        foreach (var isMeant in new[] { false, false, true })
        {
            game.World.Run(0.2);
            game.World.Tap(Things.Find("Buy")!);
            Assert.Equal(isMeant, wallet.Gems < gems);
        }
    }
}
