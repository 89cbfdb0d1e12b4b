namespace Amberlyn.Level;

/// <content>
/// Compares piles with orders whose products must lie in exactly the given sequence. Nothing uses it yet. Mannequins use
/// <see cref="OrderValidator"/>.
/// </content>
public static partial class GameUtility
{
    /// <summary>Returns the id of the order that consists of exactly these products; empty if there is none.</summary>
    public static string GetOrderIdFromProducts(IReadOnlyList<string> products) =>
        _levelDataProvider.GetDeclaredOrders(_gameInstance.CurrentCity).Keys.FirstOrDefault(order =>
            GetProductsFromOrder(order).SequenceEqual(products), "");

    public static bool IsProductsAllowed(IReadOnlyList<string> products) => GetOrderIdFromProducts(products) != "";

    public static bool IsProductsAllowed(IReadOnlyList<string> products, string productToAdd) => IsProductsAllowed([.. products, productToAdd]);
}
