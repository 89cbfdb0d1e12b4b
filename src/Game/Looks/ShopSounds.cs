using Amberlyn.Level.Shop;

namespace Amberlyn.Looks;

/// <summary>Finds the sounds of stations and products by their drawings.</summary>
internal static class ShopSounds
{
    private static readonly PerGame<Dictionary<string, string[]>> Table =
        new(static () => World.Content.Read<Dictionary<string, string[]>>("Audio/Shop.json") ?? []);

    /// <summary>Returns the sound of a working station; empty if it has none.</summary>
    /// <param name="station">For example "City_1/0/Steamer_1".</param>
    /// <param name="drawing">For example "steamer|hanger".</param>
    public static string OfStation(string station, string? drawing) => Find(station) ?? Find(drawing?.Split('|', '@')[0] ?? "") ?? "";

    /// <param name="picture">For example "Art/People/dress-sun:teal/cream".</param>
    public static SoundVariation OfProduct(string picture)
    {
        var kind = Find(picture.Split('/', ':')[2]) ?? "dress";
        return new SoundVariation("put_" + kind, "give_" + (kind is "silk" or "denim" ? "dress" : kind));
    }

    private static string? Find(string name) => Table.Value.FirstOrDefault(entry => entry.Value.Contains(name)).Key;
}
