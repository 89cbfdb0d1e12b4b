using Amberlyn.Level.Shop;

namespace Amberlyn.Looks;

/// <summary>What the things of a shop sound like, by their drawings.</summary>
internal static class ShopSounds
{
    private static readonly PerGame<Dictionary<string, string[]>> Table =
        new(static () => World.Content.Read<Dictionary<string, string[]>>("Audio/Shop.json") ?? []);

    /// <summary>A station at work; nothing when it is silent.</summary>
    /// <param name="station">"City_1/0/Steamer_1".</param>
    /// <param name="drawing">"steamer|hanger".</param>
    public static string OfStation(string station, string? drawing) => Find(station) ?? Find(drawing?.Split('|', '@')[0] ?? "") ?? "";

    /// <param name="picture">"Art/People/dress-sun:teal/cream".</param>
    public static SoundVariation OfProduct(string picture)
    {
        var kind = Find(picture.Split('/', ':')[2]) ?? "dress";
        return new SoundVariation("put_" + kind, "give_" + (kind is "silk" or "denim" ? "dress" : kind));
    }

    private static string? Find(string name) => Table.Value.FirstOrDefault(entry => entry.Value.Contains(name)).Key;
}
