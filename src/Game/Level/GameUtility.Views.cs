namespace Amberlyn.Level;

/// <content>Creates the views of products on mannequins and steamers.</content>
public static partial class GameUtility
{
    /// <summary>
    /// Creates the view of a product and adds it to the pivot. If the picture is missing, the view is an empty node, so that play can go
    /// on.
    /// </summary>
    public static Node CreateProductView(string productId, Node pivot, string suffix = "")
    {
        var path = GetProductViewPath(productId, suffix);
        var view = World.Content.Create(path);
        if (view is null) Log.Error($"There is no picture '{path}'");
        view ??= new Node(productId);
        AddPiece(pivot, view);
        return view;
    }

    /// <summary>Adds the view of a product to others, below those that customers wear over it.</summary>
    public static void AddPiece(Node outfit, Node piece)
    {
        var upper = outfit.Children.FirstOrDefault(other => other.Depth > piece.Depth);
        outfit.Add(piece);
        if (upper is not null) piece.Index = upper.Index;
    }

    /// <summary>Lets other threads paint the view of a product before it is needed. Returns null if there is no picture.</summary>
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
