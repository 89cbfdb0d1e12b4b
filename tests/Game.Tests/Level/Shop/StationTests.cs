using Amberlyn.Level.Shop;

namespace Amberlyn.Tests.Level.Shop;

public sealed class StationTests
{
    [Fact]
    public void ADressGoesFromTheRailOverTheSteamerToTheMannequin()
    {
        using var shop = new OpenShop();
        shop.Tap("DressStorage_1");
        Assert.Equal("Work", OpenShop.Find("Steamer_1", 1).CurrentStateName);
        shop.World.Run(4.1);
        Assert.Equal("Danger", OpenShop.Find("Steamer_1", 1).CurrentStateName);
        shop.Tap("Steamer_1", 1);
        Assert.Equal(["Dress_1"], OpenShop.PileOn("DressDummy_1"));
        Assert.Equal("Idle", OpenShop.Find("Steamer_1", 1).CurrentStateName);
        shop.Tap("DressAccessoryStorage_1_1");
        Assert.Equal("Dress_110", OpenShop.Find("DressDummy_1", 1).OrderId);
        Assert.Equal(["Bag_1"], OpenShop.PileOn("BagDummy_1"));
        Assert.Empty(shop.World.Errors);
    }
}
