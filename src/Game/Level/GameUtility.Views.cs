namespace Amberlyn.Level;

/// <content>What products look like on mannequins and steamers.</content>
public static partial class GameUtility
{
    /// <summary>A product on a holder, there at once. One without a picture is an empty node, so that the work goes on.</summary>
    public static Node CreateProductView(string productId, Node pivot, string suffix = "")
    {
        var path = GetProductViewPath(productId, suffix);
        var view = World.Content.Create(path);
        if (view is null) Log.Error($"There is no picture '{path}'");
        view ??= new Node(productId);
        pivot.Add(view);
        return view;
    }

    /// <summary>Paints one before it is needed.</summary>
    public static Loading? PreloadProductView(string productId) =>
        World.Content.Create(GetProductViewPath(productId)) is { } view ? World.Content.Preload(view) : null;

    public static void DestroyProductViews(IReadOnlyList<Node> views)
    {
        foreach (var view in views) view.Destroy();
    }

    private static string GetProductViewPath(string productId, string suffix = "")
    {
        var skin = _skinsService.GetUsedSkin(productId, itemIdAsFallback: true);
        var (city, segment) = (_gameInstance.CurrentCity, _gameInstance.CurrentSegment);
        return string.Format(Consts.Resources.Game.HolderProductFormat, city, segment, skin + suffix);
    }
}
