using Amberlyn.Data.Balance;
using Amberlyn.Progress;

namespace Amberlyn.Level.Ui;

/// <summary>Pictures for what a level asks, and the colours of patience.</summary>
public static class UiUtility
{
    private static readonly PerGame<ColourBands?> CachedOrderProgressColor = new(() => null);
    private static readonly PerGame<float?> CachedOrderStarPosY = new(() => null);

    [StaticInject] private static ISkinsService _skinsService = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static ILevelDataProvider _levelDataProvider = null!;
    [StaticInject] private static IDataService _dataService = null!;

    /// <summary>The key of a picture, or none. Each city has a coin of its own.</summary>
    public static string? GetLevelParameterIcon(LevelTargetType type) =>
        Icon("Target", type == LevelTargetType.Coins ? $"{type}{_gameInstance.CurrentCity}" : $"{type}");

    public static string? GetLevelParameterIcon(LevelConditionType type) => Icon("Condition", $"{type}");

    public static string? GetLevelParameterIcon(LevelLoseConditionType type) => Icon("LoseCondition", $"{type}");

    public static string? GetLevelParameterIcon(string path) => World.Content.PictureOf(path);

    /// <summary>The picture of something that a level unlocks for the shop.</summary>
    public static string? GetProductionIcon(string itemId) => World.Content.PictureOf(
        string.Format(Consts.Resources.Game.RewardsProductionFormat, _gameInstance.CurrentCity, _gameInstance.CurrentSegment, itemId));

    /// <summary>The picture of a thing to choose, in the look that the player gave it.</summary>
    public static string? GetSelectorIcon(string itemId) => World.Content.PictureOf(Address(Consts.Resources.Game.SelectorFormat, itemId));

    /// <summary>
    /// The small picture of an order, with all that belongs to it: a plain dress is another order. None when the shop does not know it.
    /// </summary>
    public static string? GetLevelTargetOrderMiniIcon(string orderId)
    {
        var pieces = (DeclaredOrder(orderId)?.Layers ?? []).SelectMany(static layer => layer.Products)
            .Select(static product => World.Content.Create(Address(Consts.Resources.Game.BubbleFormat, product))).OfType<Node>();
        string[] pictures = [.. pieces.OrderBy(static piece => piece.Depth).Select(static piece => piece.Get<Picture>()?.Key).OfType<string>()];
        return pictures.Length > 0 ? string.Join('|', pictures) : null;
    }

    /// <summary>
    /// A rectangle with the pictures of the order's products, which arrive later; none for an unknown order. Without a size it takes theirs.
    /// </summary>
    public static UiNode? GetLevelTargetOrderIcon(string orderId, Vector2 size = default)
    {
        if (DeclaredOrder(orderId) is not { } order) return null;
        var icon = new UiNode(orderId) { Size = size };
        CreateOrderProductsIcon(order.Layers, icon, size, 0);
        return icon;
    }

    /// <summary>
    /// Lays the products of an order one above the other as they are worn, from the given layer on, and fits them into the size; the
    /// container takes theirs when it is 0.
    /// </summary>
    public static void CreateOrderProductsIcon(
        IReadOnlyList<OrderLayerData> layers, UiNode container, Vector2 containerSize, int layerIndex)
    {
        // They keep their places on the body: all stand in one frame, which is scaled as a whole.
        var frame = new Node("products") { Scale = new Vector2(Screen.PixelsPerUnit) };
        container.Add(frame);
        Scenes.Active.Run(async () =>
        {
            foreach (var product in layers.Skip(layerIndex).SelectMany(layer => layer.Products))
            {
                if (World.Content.Create(Address(Consts.Resources.Game.BubbleFormat, product)) is not { } icon) continue;
                var pictures = World.Content.Preload(icon);
                if (!pictures.IsDone) await Wait.Until(() => pictures.IsDone);
                if (!frame.IsAlive) return;
                frame.Add(icon);
                if (icon.Depth <= -1) icon.PlaceFirst();
                Fit(frame, container, containerSize);
            }
        });
    }

    /// <summary>The colour of an order's patience by its share.</summary>
    public static ColourBands GetOrderProgressColor() =>
        CachedOrderProgressColor.Value ??= new ColourBands(_dataService.WorldCommonData.OrderLevels.Select(level =>
    {
        var colour = Colour.Parse(level.Color);
        if (colour is null) Log.Error($"Can't parse color: {level.Color}");
        return (level.Progress, colour ?? Colour.White);
    }));

    /// <summary>How far below the top of a bar stars begin. Answers every height as the first one: all bars are equally high.</summary>
    public static float GetOrderStarPosY(float parentHeight)
    {
        var last = _dataService.WorldCommonData.OrderLevels.LastOrDefault(level => level.Stars <= 0);
        return CachedOrderStarPosY.Value ??= last is null ? 0 : (last.Progress - 1) * parentHeight;
    }

    private static string? Icon(string kind, string name) =>
        GetLevelParameterIcon(string.Format(Consts.Resources.Common.UiLevelParameterIconFormat, kind, name));

    private static OrderData? DeclaredOrder(string orderId) =>
        _levelDataProvider.GetDeclaredOrders(_gameInstance.CurrentCity).GetValueOrDefault(orderId);

    private static string Address(string format, string product) =>
        string.Format(format, _gameInstance.CurrentCity, _gameInstance.CurrentSegment,
            _skinsService.GetUsedSkin(product, itemIdAsFallback: true));

    /// <summary>Scales products in a frame to a size; without one the container takes theirs. Returns the size in which they are shown.</summary>
    internal static Vector2 Fit(Node frame, UiNode container, Vector2 size)
    {
        Box? all = null;
        foreach (var look in frame.GetAll<Graphic>())
        {
            var box = look.Bounds.Transform(PlaceWithin(frame, look.Node));
            all = all is { } before ? before.Around(box) : box;
        }
        if (all is not { } shown || shown.Size.X <= 0 || shown.Size.Y <= 0) return Vector2.Zero;
        if (size == Vector2.Zero) container.Size = shown.Size * Screen.PixelsPerUnit;
        var scale = Math.Min(container.Size.X / shown.Size.X, container.Size.Y / shown.Size.Y);
        frame.Scale = new Vector2(scale);
        frame.Position = container.Box.Centre - shown.Centre * scale;
        return shown.Size * scale;
    }

    /// <summary>Also in a window that is just growing from nothing.</summary>
    private static Matrix3x2 PlaceWithin(Node frame, Node node)
    {
        var place = Matrix3x2.Identity;
        for (; node != frame; node = node.Parent!)
            place *= Matrix3x2.CreateScale(node.Scale) * Matrix3x2.CreateRotation(node.Rotation * MathF.PI / 180)
                * Matrix3x2.CreateTranslation(node.Position);
        return place;
    }
}
