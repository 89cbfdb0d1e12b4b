using Amberlyn.Data.Progress;
using Amberlyn.Looks;
using Amberlyn.Meta;

namespace Amberlyn.Tests.Meta;

public sealed class ShopEntityViewTests
{
    [Fact]
    public void TheStationChangesItsPictureOnceItsUpgradeHasArrived()
    {
        using var game = new LoadedGame();
        PicturePaths.Register();
        const string steamer = "Steamer_1";
        var shop = Locator.Resolve<IEntitiesDataProvider>()!;
        shop.UnlockLevelEntities("City_1", 0, 0);
        var view = TestWorld.Show(new UiNode().With(new AddShopEntityView { EntityId = steamer }));
        game.World.Step();
        var first = Assert.Single(view.Children);

        MessageRouter.Publish(new DeliveryCompleteClosedMessage());
        Assert.Same(first, Assert.Single(view.Children));

        shop.SetEntityUpgradeLevel("City_1", steamer, 2);
        MessageRouter.Publish(new DeliveryCompleteClosedMessage());
        Assert.NotSame(first, Assert.Single(view.Children));
        Problems.None(game.World.Errors);
    }
}
