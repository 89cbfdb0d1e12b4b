using Amberlyn.Data.Balance;
using Amberlyn.Level.Customers;
using Amberlyn.Level.Effects;
using Amberlyn.Level.Shop;

namespace Amberlyn.Level;

/// <content>Hands finished piles to customers, or throws them into the bin.</content>
public static partial class GameUtility
{
    /// <summary>Offers a pile to the customers. It flies into the bubble of the customer who takes it. Returns false if no customer does.</summary>
    public static bool PassOrder(string orderId, IEnumerable<Node> productViews, int extraCoins)
    {
        if (_charactersSystem.UseOrder(orderId, out var icon, extraCoins) is null) return false;
        if (icon is null) return true;
        foreach (var view in productViews) GameAnimations.ItemToOrder(view, icon);
        return true;
    }

    public static bool PassOrder(string orderId, Node productView) => PassOrder(orderId, [productView], 0);

    /// <summary>Lets a station work on a customer who wants this order, and returns her; null if no customer wants it.</summary>
    public static Character? InteractOrder(string orderId, CharacterInteractState state, Node? productView) =>
        _charactersSystem.InteractOrder(orderId, state, out _);

    /// <summary>Lets copies of the views fly into the bin. Calls <paramref name="completeCallback"/> when the last one has arrived.</summary>
    public static void PassToTrash(IReadOnlyCollection<Node> productViews, int extraCoins, Action? completeCallback)
    {
        if (_sceneSystem.TrashEntity is not { } trash)
        {
            Log.Error("Trash entity doesn't exist!");
            return;
        }
        var flying = productViews.Count;
        foreach (var view in productViews)
        {
            GameAnimations.ItemToTrash(view, trash.Node, () =>
            {
                if (--flying == 0) completeCallback?.Invoke();
            });
        }
    }

    public static List<string> GetProductsFromOrder(string orderId)
    {
        var order = _levelDataProvider.GetOrderData(_gameInstance.CurrentCity, orderId);
        return order is null ? [] : [.. order.Layers.SelectMany(static layer => layer.Products)];
    }

    /// <summary>
    /// Returns false if all mannequins for this kind of order are occupied by other piles. Returns true if the shop has no mannequins for this kind.
    /// </summary>
    public static bool DummyCanConsumeOrder(KeyValuePair<string, OrderData> order)
    {
        var dummies = _sceneSystem.DummyEntities.FindAll(dummy => dummy.Data.Group == order.Value.Group);
        return dummies.Count == 0
            || dummies.Exists(dummy => dummy.OrderId == order.Key || DummyCanConsumeOrderProducts(order.Value.Layers, dummy));
    }

    /// <summary>
    /// Returns a group of orders that customers are waiting for, but whose mannequins are all occupied by other piles; null if there is none.
    /// </summary>
    public static string? FindBlockedGroup()
    {
        var wanted = _charactersSystem.Characters.SelectMany(static customer => customer.Orders).ToHashSet();
        return _levelDataProvider.GetDeclaredOrders(_gameInstance.CurrentCity).Where(order => wanted.Contains(order.Key))
            .GroupBy(static order => order.Value.Group).FirstOrDefault(static orders => !orders.Any(DummyCanConsumeOrder))?.Key;
    }

    public static bool DummyCanConsumeOrderProducts(IReadOnlyList<OrderLayerData> layers, SceneEntity dummy) =>
        OrderValidator.CanConsumeLayer(layers, dummy.Products);
}
