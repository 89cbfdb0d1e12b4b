namespace Amberlyn.Level;

/// <content>Orders as plain lists, for whoever piles products up in exactly that order. Mannequins ask <see cref="OrderValidator"/>.</content>
public static partial class GameUtility
{
    /// <summary>The order that consists of exactly these products; empty when there is none.</summary>
    public static string GetOrderIdFromProducts(IReadOnlyList<string> products) =>
        _levelDataProvider.GetDeclaredOrders(_gameInstance.CurrentCity).Keys.FirstOrDefault(order =>
            GetProductsFromOrder(order).SequenceEqual(products), "");

    public static bool IsProductsAllowed(IReadOnlyList<string> products) => GetOrderIdFromProducts(products) != "";

    public static bool IsProductsAllowed(IReadOnlyList<string> products, string productToAdd) => IsProductsAllowed([.. products, productToAdd]);
}
