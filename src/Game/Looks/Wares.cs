using System.Text.RegularExpressions;

namespace Amberlyn.Looks;

/// <summary>
/// Pictures of what the shops sell. "Customer.json" says which part of a figure "City_1/0/Dress_1" is, so people wear what stood on
/// the mannequin. All of it is drawn on the same body and can be laid one over the other.
/// </summary>
internal static partial class Wares
{
    public static void Register()
    {
        World.Content.AddPattern(Consts.Resources.Game.BubbleFormat, static places => Piece(Find(places)));
        World.Content.AddPattern(Consts.Resources.Game.HolderProductFormat, static places => Held(places));
        World.Content.AddPictures(Consts.Resources.Game.LevelTargetFormat, static places => Find(places));
        World.Content.AddPictures(Consts.Resources.Common.UiWardrobeShopIcons, static places => Hang(Find(places)));
        World.Content.AddPictures(Consts.Resources.Common.UiWardrobeCraftShopIcons, static places => ToPaper(Hang(Find(places))));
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
        picture is null ? null : string.Join('|', picture.Split('|').Select(static part => part.Split(':')[0] + ":paper"));

    /// <summary>By city, shop, and a product, an order, or the look of the station that makes it: "DressStorage_1-3".</summary>
    public static string? Find(string[] places)
    {
        var view = places[2].Split('-');
        var picture = PictureOf("Customer", $"{places[0]}/{places[1]}/{view[0].Replace("Storage", "").Replace("Box", "")}");
        if (picture is not null && view is [_, "Broken", ..]) return ToBurnt(picture);
        // Better stations use gold for what is set against the cloth.
        var isRich = view.Length > 1 && int.TryParse(view[1], out var level) && level > 2;
        return picture is null || !isRich ? picture : Trim().Replace(picture, "$1/honey");
    }

    /// <summary>What was made aside and passed on looks as it did there.</summary>
    private static Node? Held(string[] places)
    {
        var picture = Find([places[0], places[1], places[2].Split("_to_")[0]]);
        var piece = Piece(picture);
        piece?.Components.Add(ShopSounds.OfProduct(picture!));
        return piece;
    }

    /// <summary>Trousers and skirts lie below what was put on before them.</summary>
    private static Node? Piece(string? picture)
    {
        if (picture is null || World.Content.ReadPicture(picture.Split('|')[0]) is not { } file) return null;
        var slots = file.Parts.Select(static part => part.Id).ToArray();
        var isBelow = !slots.Contains("wear-top") && (slots.Contains("wear-hips") || slots.Contains("wear-bottom"));
        return new Node { Depth = isBelow ? -1 : 0, Components = { new Picture(picture) } };
    }

    /// <summary>Open jackets show the inside of their back as long as nobody wears them.</summary>
    public static string? Alone(string? picture) =>
        picture?.Split(':') is [var file, var colours] && World.Content.ReadPicture(file)?.Find("lining") is not null
            ? $"{file}#lining:{colours}|{picture}" : picture;

    /// <summary>They need a hanger, too.</summary>
    private static string? Hang(string? picture) => Alone(picture) is var alone && alone != picture ? "Art/Level/hanger|" + alone : picture;

    /// <summary>Left too long below the iron.</summary>
    private static string ToBurnt(string picture)
    {
        var files = picture.Split('|').Select(static part => part.Split(':')[0]).ToArray();
        var hasLegs = files.Any(static file => World.Content.ReadPicture(file)?.Parts.Any(static part => part.Id is "wear-bottom" or "wear-hips") == true);
        return string.Join('|', files.Select(static file => file + ":burnt")) + "|Art/Level/scorch#" + (hasLegs ? "skirt" : "chest");
    }

    [GeneratedRegex("(:[^/|]+)/[^|]+")]
    private static partial Regex Trim();
}
