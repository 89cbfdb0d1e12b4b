namespace Amberlyn.Looks;

/// <summary>
/// Pictures of what the shops sell. "Customer.json" says which part of a figure "City_1/0/Dress_1" is, so people wear what stood on
/// the mannequin. All of it is drawn on the same body and can be laid one over the other.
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

    /// <summary>What a figure can wear. What the shop shows as a thing of its own, such as shoes, looks as there.</summary>
    public static string? PictureOf(string figure, string skin)
    {
        var skins = Figure.PartsOf(figure);
        if (!skins.TryGetValue(skin, out var parts)) return null;
        return string.Join('|', parts.Select(part =>
            PictureOf(figure, part) ?? World.Content.FindPicture("Art/Level/" + part) ?? "Art/People/" + part));
    }

    /// <summary>As a paper pattern.</summary>
    public static string? ToPaper(string? picture) =>
        picture is null ? null : PictureKey.Change(picture, static layer => layer with { Colours = "paper" });

    /// <summary>By city, shop, and a product, an order, or the look of the station that makes it: "DressStorage_1-3".</summary>
    public static string? Find(string[] places)
    {
        var view = places[2].Split('-');
        var picture = PictureOf("Customer", $"{places[0]}/{places[1]}/{view[0].Replace("Storage", "").Replace("Box", "")}");
        if (picture is not null && view is [_, "Broken", ..]) return ToBurnt(picture);
        // Better stations use gold for what is set against the cloth.
        var isRich = view.Length > 1 && int.TryParse(view[1], out var level) && level > 2;
        return picture is null || !isRich ? picture : PictureKey.Change(picture, ToRich);
    }

    /// <summary>What was made aside and passed on looks as it did there.</summary>
    private static Node? Held(string[] places)
    {
        var picture = Find([places[0], places[1], places[2].Split("_to_")[0]]);
        var piece = Piece(picture);
        piece?.With(ShopSounds.OfProduct(picture!));
        return piece;
    }

    /// <summary>Trousers and skirts lie below what was put on before them.</summary>
    private static Node? Piece(string? picture)
    {
        if (picture is null || World.Content.ReadPicture(PictureKey.Layers(picture)[0]) is not { } file) return null;
        var slots = file.Parts.Select(static part => part.Id).ToArray();
        var isBelow = !slots.Contains("wear-top") && (slots.Contains("wear-hips") || slots.Contains("wear-bottom"));
        return new Node { Depth = isBelow ? -1 : 0 }.With(new Picture(picture));
    }

    /// <summary>Open jackets show the inside of their back as long as nobody wears them.</summary>
    public static string? WithLining(string? picture) =>
        picture is not null && PictureKey.Layers(picture) is [var only] && World.Content.ReadPicture(only)?.Find("lining") is not null
            ? $"{PictureKey.Parse(only) with { Part = "lining" }}|{picture}" : picture;

    /// <summary>They need a hanger, too.</summary>
    private static string? WithHanger(string? picture) => WithLining(picture) is var alone && alone != picture ? "Art/Level/hanger|" + alone : picture;

    /// <summary>Left too long below the iron.</summary>
    private static string ToBurnt(string picture)
    {
        var hasLegs = PictureKey.Layers(picture)
            .Exists(static layer => World.Content.ReadPicture(layer)?.Parts.Any(static part => part.Id is "wear-bottom" or "wear-hips") == true);
        return PictureKey.Change(picture, static layer => layer with { Colours = "burnt" }) + "|Art/Level/scorch#" + (hasLegs ? "skirt" : "chest");
    }

    private static PictureKey ToRich(PictureKey layer) =>
        layer.Colours?.Split('/') is [var cloth, _, ..] ? layer with { Colours = cloth + "/honey" } : layer;
}
