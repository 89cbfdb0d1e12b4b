namespace Amberlyn.Services;

/// <summary>A product as the store hands it over after a purchase.</summary>
public sealed record StoreProduct(string Id);
