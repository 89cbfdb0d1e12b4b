using Amberlyn.Data.Balance;

namespace Amberlyn.Data;

/// <summary>Product with its name and price in the store.</summary>
public sealed record StoreProduct(string Id)
{
    /// <summary>Contents of the product. The store copies them from the definition that the game gives it.</summary>
    public IReadOnlyList<PayoutDefinition> Payouts { get; init; } = [];

    /// <summary>Id of the purchase; empty until the product has been bought.</summary>
    public string TransactionId { get; init; } = "";

    public decimal LocalizedPrice { get; init; }

    public string LocalizedPriceString { get; init; } = "";

    public string LocalizedTitle { get; init; } = "";

    public string LocalizedDescription { get; init; } = "";

    public string IsoCurrencyCode { get; init; } = "";
}
