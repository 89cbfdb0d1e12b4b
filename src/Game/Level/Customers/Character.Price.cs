namespace Amberlyn.Level.Customers;

/// <content>For whoever works on the balance.</content>
public sealed partial class Character
{
    /// <summary>The extra coins of an order at the present upgrade levels, with the usual raises, and what each part adds.</summary>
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
