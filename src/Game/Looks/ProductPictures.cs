namespace Amberlyn.Looks;

/// <summary>
/// Finds the pictures of products such as "City_1/0/Dress_1". "Customer.json" lists the parts of the customer's figure that show each product, so
/// products look the same on a mannequin and on a customer. All parts fit the same body: drawn at the same place, they make an outfit.
/// </summary>
internal static class ProductPictures
{
    public static void Register()
    {
        World.Content.AddPattern(Consts.Resources.Game.BubbleFormat, static places => Piece(Find(places)));
        World.Content.AddPattern(Consts.Resources.Game.HolderProductFormat, static places => Held(places));
        World.Content.AddPictures(Consts.Resources.Game.SelectorFormat, static places => Find(places));
        World.Content.AddPictures(Consts.Resources.Common.UiWardrobeShopIcons, static places => WithHanger(Find(places)));
        World.Content.AddPictures(Consts.Resources.Common.UiWardrobeCraftShopIcons, static places => ToPaper(WithHanger(Find(places))));
        World.Content.AddPictures(Consts.DailyTasks.TargetIconsPath + "{0}-{1}-{2}-{3}",
            static places => Find([places[0], places[1], $"{places[2]}-{places[3]}"]));
    }

    /// <summary>
    /// Returns the picture of a skin; null if the figure has no such skin. Some products, such as shoes, have a picture of their own in "Art/Level",
    /// which is used instead of the one for the figure.
    /// </summary>
    public static string? PictureOf(string figure, string skin)
    {
        var skins = Figure.PartsOf(figure);
        if (!skins.TryGetValue(skin, out var parts)) return null;
        return string.Join('|', parts.Select(part =>
            PictureOf(figure, part) ?? World.Content.FindPicture("Art/Level/" + part) ?? "Art/People/" + part));
    }

    /// <summary>Returns the picture in the colours of paper, like a sewing pattern.</summary>
    public static string? ToPaper(string? picture) =>
        picture is null ? null : PictureKey.Change(picture, static layer => layer with { Colours = "paper" });

    /// <summary>
    /// Returns the picture of a product; null if there is none. <paramref name="places"/> contains the city, the shop and a name. This is the name of
    /// a product, of an order, or of a station's view, for example "DressStorage_1-3".
    /// </summary>
    public static string? Find(string[] places)
    {
        var view = places[2].Split('-');
        var picture = PictureOf("Customer", $"{places[0]}/{places[1]}/{view[0].Replace("Storage", "").Replace("Box", "")}");
        return picture is not null && view is [_, "Broken", ..] ? ToBurnt(picture) : picture;
    }

    /// <summary>
    /// Makes the view of a product on a mannequin or station. If a mannequin has passed the product to another entity, the name ends with the id of
    /// that entity, as in "Dress_1_to_Steamer_1". This does not change the picture.
    /// </summary>
    private static Node? Held(string[] places)
    {
        var picture = Find([places[0], places[1], places[2].Split("_to_")[0]]);
        var piece = Piece(picture);
        piece?.With(ShopSounds.OfProduct(picture!));
        return piece;
    }

    /// <summary>Makes the view of a product. Its depth is the lowest place on the body where customers wear it.</summary>
    private static Node? Piece(string? picture)
    {
        if (picture is null || World.Content.ReadPicture(PictureKey.Layers(picture)[0]) is not { } file) return null;
        var slots = World.Content.ReadPicture("Art/People/body")!.Parts.Select(static part => part.Id).ToList();
        // Products with a picture of their own, such as bracelets, have no place: they lie on top.
        var depth = file.Parts.Select(part => slots.IndexOf(part.Id)).Where(static slot => slot >= 0).DefaultIfEmpty(slots.Count).Min();
        return new Node { Depth = depth }.With(new Picture(picture));
    }

    /// <summary>
    /// Adds the lining, which is visible while nobody wears the product: the inside of an open jacket's back, or the back of a scarf's loop. Other
    /// pictures stay unchanged.
    /// </summary>
    public static string? WithLining(string? picture) =>
        picture is not null && PictureKey.Layers(picture) is [var only] && World.Content.ReadPicture(only)?.Find("lining") is not null
            ? $"{PictureKey.Parse(only) with { Part = "lining" }}|{picture}" : picture;

    /// <summary>Adds a hanger and the lining to products that have a lining. Other pictures stay unchanged.</summary>
    private static string? WithHanger(string? picture) =>
        WithLining(picture) is var alone && alone != picture ? "Art/Level/hanger|" + alone : picture;

    /// <summary>Returns the picture of a product that stayed under the iron too long.</summary>
    private static string ToBurnt(string picture)
    {
        var hasLegs = PictureKey.Layers(picture)
            .Exists(static layer => World.Content.ReadPicture(layer)?.Parts.Any(static part => part.Id is "wear-bottom" or "wear-hips") == true);
        return PictureKey.Change(picture, static layer => layer with { Colours = "burnt" }) + "|Art/Level/scorch#" + (hasLegs ? "skirt" : "chest");
    }
}
