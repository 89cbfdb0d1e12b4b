using Amberlyn.Data;
using Amberlyn.Framework;
using Amberlyn.Messages;
using Amberlyn.Progress;

namespace Amberlyn.Tests.Progress;

public sealed class EntityTests : IDisposable
{
    private const string City = "City_1";

    private readonly LoadedGame _game = new();
    private readonly List<object> _heard = [];

    public EntityTests()
    {
        MessageRouter.Subscribe<DeliveryCompleteMessage>(_heard.Add);
        MessageRouter.Subscribe<DeliveryForceMessage>(_heard.Add);
    }

    private static IEntitiesDataProvider Shop => Locator.Resolve<IEntitiesDataProvider>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ALevelGivesItsFreeStationsOnce()
    {
        Assert.Equal(["DressDummy_1", "Steamer_1", "DressStorage_1"], Shop.UnlockLevelEntities(City, 0, levelIndex: 0).Keys.Take(3));
        Assert.Equal(1, Shop.GetEntityUpgradeLevel(City, "Steamer_1", 0));
        Assert.Equal(0, Shop.GetEntityUpgradeLevel(City, "ShoesBox_1", 0));
        Assert.Empty(Shop.UnlockLevelEntities(City, 0, levelIndex: 1));
        Assert.Equal("ShoesBox_1", Shop.UnlockLevelEntities(City, 0, levelIndex: 2).Keys.First());
        Assert.Contains("Shoes_1", Shop.GetUnlockedProducts(City, 0));
    }

    [Fact]
    public void AnUpgradeCarriesOthersAlongAndNeverLowersOne()
    {
        var raised = new List<string>();
        Shop.CompletedDeliveriesDone += raised.Add;
        Shop.UnlockLevelEntities(City, 3, levelIndex: 0);
        raised.Clear();
        Shop.SetEntityUpgradeLevel(City, "Scissors_2", 3, 3);
        Shop.SetEntityUpgradeLevel(City, "Scissors_2", 2, 3);
        Assert.Equal(["DressStorage_2", "Scissors_2"], raised);
        Assert.Equal((3, 3), (Shop.GetEntityUpgradeLevel(City, "Scissors_2", 3), Shop.GetEntityUpgradeLevel(City, "DressStorage_2", 3)));
        Assert.Equal(3, _game.Saves.GetCityData(City).Segments[3].Unlocked.Find(item => item.ItemId == "DressStorage_2")!.Level);
    }

    [Fact]
    public void ADeliveryArrivesOnceAndWaitsToBeShown()
    {
        Order("Steamer_1", level: 4, segment: 0); // takes 20 minutes
        Assert.Equal(4, Shop.GetEntityDeliveryInfo(City, "Steamer_1", 0)!.Value.ForceCompletePrice);
        _game.World.Wall.Pass(TimeSpan.FromMinutes(14));
        var later = Shop.GetEntityDeliveryInfo(City, "Steamer_1", 0)!.Value;
        Assert.Equal((1, 0.7f), (later.ForceCompletePrice, later.Progress));
        Tick();
        Assert.False(Shop.HasCompletedDeliveries);
        Shop.SpeedUpEntityDelivery("Steamer_1", 360, 0);
        Tick();
        Tick();
        Assert.Equal(new DeliveryCompleteMessage(City, 0, "Steamer_1", 4), Assert.Single(_heard));
        Assert.Equal(4, Shop.CompletedDeliveries[0]["Steamer_1"]);
        Shop.SetEntityUpgradeLevel(City, "Steamer_1", 4, 0);
        Assert.False(Shop.HasCompletedDeliveries || Shop.IsEntityDeliveryStarted(City, "Steamer_1", 0));
        Assert.Equal(4, Shop.GetEntityUpgradeLevel(City, "Steamer_1", 0));
    }

    [Fact]
    public void WhatHasArrivedBelongsToItsCity()
    {
        Order("Steamer_1", level: 4, segment: 0);
        Assert.True(Shop.ForceEntityDelivery(City, "Steamer_1", 0));
        Assert.False(Shop.ForceEntityDelivery(City, "Steamer_1", 0));
        Assert.Single(_heard);
        _game.Instance.CurrentCity = "City_2";
        Assert.False(Shop.HasCompletedDeliveries);
        Assert.Equal(3, Shop.CompletedDeliveries.Count);
    }

    private static void Order(string entity, int level, int segment)
    {
        Shop.UnlockLevelEntities(City, segment, levelIndex: 0);
        Shop.StartEntityDelivery(City, entity, level, segment);
    }

    private void Tick()
    {
        _game.World.Run(1.1);
        Shop.UpdateDelivery();
    }
}
