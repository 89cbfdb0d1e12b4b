using Amberlyn.Data.Balance;
using Amberlyn.Level.Customers;
using Amberlyn.Level.Effects;
using Amberlyn.Level.Shop;

namespace Amberlyn.Level;

/// <content>The way of a finished pile to a customer, or into the bin.</content>
public static partial class GameUtility
{
    /// <summary>Offers a pile to the customers. Whoever takes it gets all of it into her bubble; false when nobody does.</summary>
    public static bool PassOrder(string orderId, IEnumerable<Node> productViews, int extraCoins)
    {
        if (_charactersSystem.UseOrder(orderId, out var icon, extraCoins) is null) return false;
        if (icon is null) return true;
        foreach (var view in productViews) GameAnimations.ItemToOrder(view, icon);
        return true;
    }

    public static bool PassOrder(string orderId, Node productView) => PassOrder(orderId, [productView], 0);

    /// <summary>Begins to work on the customer who wants this; none when nobody does.</summary>
    public static Character? InteractOrder(string orderId, CharacterInteractState state, Node? productView) =>
        _charactersSystem.InteractOrder(orderId, state, out _);

    /// <summary>Calls when the last view has arrived.</summary>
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

    /// <summary>Whether one of the mannequins for such orders holds it or can still become it; yes when there are none.</summary>
    public static bool DummyCanConsumeOrder(KeyValuePair<string, OrderData> order)
    {
        var dummies = _sceneSystem.DummyEntities.FindAll(dummy => dummy.Data.Group == order.Value.Group);
        return dummies.Count == 0
            || dummies.Exists(dummy => dummy.OrderId == order.Key || DummyCanConsumeOrderProducts(order.Value.Layers, dummy));
    }

    /// <summary>A kind of mannequins that all carry what is of no use to the customers who are here; none when all is well.</summary>
    public static string? FindBlockedGroup()
    {
        var wanted = _charactersSystem.Characters.SelectMany(static customer => customer.Orders).ToHashSet();
        return _levelDataProvider.GetDeclaredOrders(_gameInstance.CurrentCity).Where(order => wanted.Contains(order.Key))
            .GroupBy(static order => order.Value.Group).FirstOrDefault(static orders => !orders.Any(DummyCanConsumeOrder))?.Key;
    }

    public static bool DummyCanConsumeOrderProducts(IReadOnlyList<OrderLayerData> layers, SceneEntity dummy) =>
        OrderValidator.CanConsumeLayer(layers, dummy.Products);
}
