namespace Amberlyn.Level.Customers;

/// <content>Lists the extra coins of an order, for developers who balance the game.</content>
public sealed partial class Character
{
    /// <summary>
    /// Describes the extra coins of an order at the current upgrade levels: the sum, the sum plus 10 and 20 percent, and each part. Nothing
    /// uses it yet.
    /// </summary>
    public static string CountPrice(string orderId)
    {
        var parts = GameUtility.GetProductsFromOrder(orderId)
            .SelectMany(static product => new[] { product, OrderValidator.GetProductEntityId(product) }).OfType<string>()
            .Select(static id => (Id: id,
                Coins: _entitiesDataProvider.GetEntityUpgradeData(City, id, _entitiesDataProvider.GetEntityUpgradeLevel(City, id))?.ExtraCoins ?? 0))
            .ToArray();
        var sum = parts.Sum(static part => part.Coins);
        var each = string.Concat(parts.Select(static part => $"{part.Id}: {part.Coins}; "));
        return $"{sum} ({MathF.Round(sum * 1.1f)}, {MathF.Round(sum * 1.2f)})\n{each}";
    }
}
