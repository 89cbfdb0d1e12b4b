namespace Amberlyn.Level.Ui;

/// <content>The orders, side by side.</content>
public sealed partial class UIBubble
{
    private const float Spacing = 4, CloseUpTime = 0.2f;

    // By place in the customer's list and order: she may want the same twice.
    private readonly OrderedDictionary<string, UIBubbleItem> _uniqueItems = [];
    private readonly UiNode _body = new("bubble");
    private readonly UiNode _container = new UiNode("orders").Stretch(Edge, 0, 0, Top);
    private int _prevItemsCount = -1;

    public void CreateWishes(IReadOnlyList<string> orders)
    {
        Clear();
        var declared = _levelDataProvider.GetDeclaredOrders(_gameInstance.CurrentCity);
        for (var i = 0; i < orders.Count; i++)
        {
            if (!declared.ContainsKey(orders[i])) continue;
            var item = UIBubbleItem.Create(orders[i]);
            _uniqueItems[$"{i}{orders[i]}"] = item;
            _container.Add(item);
            if (Scenes.Active.Find(orders[i]) is { } picture) item.ShowProducts(picture.Children);
            else Log.Warning($"OrderId: {orders[i]}, there is no picture of it");
            item.Identity.Set($"{Identity.Group}_{Identity.Id}", orders[i]);
            item.Identity.Index = i;
            item.Identity.Register();
            item.PointerDown += static pressed => MessageRouter.Publish(new OrderItemPointerDownMessage(pressed.OrderId));
        }
        Arrange();
    }

    /// <summary>The order is served: its tile stays until the outfit has arrived, but is no longer a wish.</summary>
    public UiNode? UseWish(string orderId)
    {
        foreach (var (key, item) in _uniqueItems)
        {
            if (item.OrderId != orderId) continue;
            _uniqueItems.Remove(key);
            return item.RectTransform;
        }
        return null;
    }

    /// <summary>Somebody works on the order.</summary>
    public UiNode? InteractWish(string orderId)
    {
        foreach (var item in _uniqueItems.Values)
        {
            if (item.OrderId != orderId) continue;
            item.IconsContainer.ScaleTo(1.23f, 0.5f).Loops(-1, LoopKind.BackAndForth);
            return item.RectTransform;
        }
        return null;
    }

    /// <summary>In the world, once the bubble has grown out of its tail; also of an order that is just being served.</summary>
    public Vector2 GetItemPositionByOrderID(string orderId)
    {
        var (tail, scale) = (_body.WorldPosition, _body.Scale.X);
        foreach (var item in _container.GetAll<UIBubbleItem>())
            if (item.OrderId == orderId) return tail + (item.IconsContainer.WorldPosition - tail) / scale;
        return tail;
    }

    private void Clear()
    {
        _uniqueItems.Clear();
        _container.DestroyChildren();
        _prevItemsCount = -1;
    }

    /// <summary>The bubble is as wide as its orders, which close up when one has gone. Served ones stay until their outfit has arrived.</summary>
    /// <param name="removed">The hash code of the tile that goes now.</param>
    private void Arrange(int? removed = null)
    {
        UiNode[] tiles = [.. _container.Children.OfType<UiNode>().Where(tile => tile.GetHashCode() != removed)];
        var count = tiles.Length;
        if (count < 1 || count == _prevItemsCount) return;
        var isNew = _prevItemsCount < 0;
        _prevItemsCount = count;
        var step = UIBubbleItem.Size.X + Spacing;
        var size = new Vector2(Edge + step * count - Spacing + PatienceRoom, Height);
        if (isNew) _body.Size = size;
        else _body.SizeTo(size, CloseUpTime);
        for (var i = 0; i < count; i++)
        {
            var item = tiles[i];
            item.Anchor = new Vector2(0, 1);
            var place = new Vector2(step * i, 0) + UIBubbleItem.Size * new Vector2(0.5f, -0.5f);
            if (isNew) item.AnchoredPosition = place;
            else item.AnchoredMoveTo(place, CloseUpTime);
        }
    }
}
