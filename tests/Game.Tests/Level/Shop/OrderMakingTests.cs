using Amberlyn.Data.Balance;
using Amberlyn.Level.Shop;
using Amberlyn.Progress;

namespace Amberlyn.Tests.Level.Shop;

public sealed class OrderMakingTests
{
    [Theory]
    [InlineData("City_1", 0)]
    [InlineData("City_1", 1)]
    [InlineData("City_1", 2)]
    [InlineData("City_1", 3)]
    [InlineData("City_2", 0)]
    [InlineData("City_2", 1)]
    [InlineData("City_2", 2)]
    public void EveryOrderCanBeMadeByTaps(string city, int segment)
    {
        using var shop = new OpenShop(city, segment, withAll: true);
        foreach (var (id, order) in Locator.Resolve<ILevelDataProvider>()!.GetDeclaredOrders(city, segment))
        {
            if (order.Weight == 0 || order.Group == "Makeup") continue;
            Make(shop, order);
            var holder = shop.System.DummyEntities.Find(dummy => dummy.OrderId == id);
            Assert.True(holder?.Data.Group == order.Group, $"{id}: {string.Join(" | ", shop.System.DummyEntities.Select(dummy => $"{dummy} {string.Join('+', dummy.Products)}"))}");
            // Twice in a row: into the bin.
            shop.Tap(holder);
            shop.Tap(holder);
            Assert.Empty(holder.Products);
        }
        Assert.Empty(shop.World.Errors);
    }

    /// <summary>As a player does: taps who makes the next piece, takes what is steamed, and passes on what was made aside.</summary>
    private static void Make(OpenShop shop, OrderData order)
    {
        var products = order.Layers.SelectMany(layer => layer.Products).ToArray();
        foreach (var (i, product) in products.Index())
        {
            var maker = MakerOf(shop, product);
            if (maker is UsableEntity) shop.Tap(maker);
            for (var waited = 0f; waited < 12 && !shop.System.DummyEntities.Exists(dummy => dummy.IsDummy && dummy.Products.Contains(product)); waited += 0.25f)
            {
                shop.World.Run(0.25);
                if (shop.System.Entities.Find(entity => entity is ReworkEntity { CurrentStateName: "Danger" }) is { } steamer) shop.Tap(steamer);
            }
            var aside = shop.System.Entities.Find(entity => entity is DummyEntity { HasTarget: true, Products.Count: > 0 });
            if (aside is not null && (i + 1 == products.Length || MakerOf(shop, products[i + 1]).TargetId != aside.Identity.Id)) shop.Tap(aside);
        }
    }

    private static SceneEntity MakerOf(OpenShop shop, string product) =>
        shop.System.Entities.Find(entity => entity is UsableEntity or AutoworkEntity && entity.AvailableProducts.Contains(product))!;
}
