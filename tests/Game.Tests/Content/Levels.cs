using Amberlyn.Data;
using Amberlyn.Data.Balance;
using static Amberlyn.Tests.Content.GameContent;

namespace Amberlyn.Tests.Content;

/// <summary>Checks that every level can be reached, and that its customers only want what can be made by then.</summary>
internal static class Levels
{
    /// <summary>Wins all open levels again and again, until no new one opens. Reports levels that stay closed.</summary>
    public static IEnumerable<string> FindUnreachable(GameContent content)
    {
        foreach (var city in content.Shops.GroupBy(shop => shop.City))
        {
            var closed =
                city.SelectMany(shop => shop.Data.Levels.Select((level, index) => (Shop: shop, Level: level, Index: index))).ToList();
            for (int passes = 0, opened = -1; opened != 0;)
            {
                var open = closed.Where(place => IsOpen(place.Shop, place.Level, place.Index, passes)).ToArray();
                passes += open.SelectMany(place => place.Level.Tiers).SelectMany(tier => tier.Rewards)
                    .Where(reward => reward.Type == RewardTypes.Pass).Sum(reward => reward.Value);
                opened = closed.RemoveAll(open.Contains);
                if (opened > 0 || closed.Count == 0) continue;
                // Report only the first one: the levels after it are closed because of it.
                var (shop, level, index) = closed[0];
                var needed = Math.Max(shop.Data.RequiredPasses, level.RequiredPasses);
                yield return content.Problem(shop.File, $"Level {index + 1} never opens: it needs {needed} passes, {passes} can be won before",
                    "Levels", new("RequiredPasses", index));
            }

            bool IsOpen(Shop shop, LevelData level, int index, int passes) =>
                passes >= shop.Data.RequiredPasses && passes >= level.RequiredPasses &&
                (index == 0 || !closed.Any(place => place.Shop == shop && place.Index == index - 1));
        }
    }

    /// <summary>Reports orders that the player cannot make yet. Only stations that are free count: every player has them.</summary>
    public static IEnumerable<string> FindImpossibleOrders(GameContent content)
    {
        foreach (var shop in content.Shops)
        {
            var from = (from station in shop.Data.Entities.Values
                        from first in station.Upgrades.Take(1)
                        where first is { UnlockedLevel: >= 0, Price.IsFree: true }
                        from product in first.Production
                        select (product.Id, first.UnlockedLevel)).DistinctBy(product => product.Id).ToDictionary();
            foreach (var (level, data) in shop.Data.Levels.Index())
                foreach (var (tier, it) in data.Tiers.Index())
                    foreach (var order in WantedIn(it).Distinct())
                        foreach (var product in shop.Data.Orders.GetValueOrDefault(order)?.Layers.SelectMany(layer => layer.Products) ?? [])
                            if (from.GetValueOrDefault(product, int.MaxValue) > level)
                                yield return content.Problem(shop.File,
                                    $"Level {level + 1} asks for {order}, but nobody can make {product} by then",
                                    [.. Shop.Way(level, tier), order]);
        }
    }

    private static IEnumerable<string> WantedIn(LevelTierData tier) =>
        tier.OrdersWeights.Keys.Concat(ScriptedIn(tier)).Append(tier.Parameters.Target.Id);

    public static IEnumerable<string> ScriptedIn(LevelTierData tier) =>
        tier.AttemptOrders.SelectMany(attempt => attempt.Orders).SelectMany(customer => customer.Items);
}
