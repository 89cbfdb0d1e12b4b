namespace Amberlyn.Level.Shop;

/// <summary>
/// Puts the picture of a station together: its drawing in the material of the upgrade level, the ornaments earned so far, and in its
/// places the picture of what it holds. content/Art/README.md tells how to draw one.
/// </summary>
internal static class StationPicture
{
    private const string Folder = "Art/Level/", Ornament = "level-", Place = "hold", Small = "icon";

    /// <param name="drawing">"rail", or several on the same ground, "steamer|hanger".</param>
    /// <param name="level">"1" and up, or "Super".</param>
    public static string Compose(string drawing, string level, string? product = null) =>
        string.Join('|', drawing.Split('|').SelectMany(name => Layers(name, level, product)));

    /// <summary>For lists, when the whole station is too slim for them: of its first whole drawing, else of the last piece.</summary>
    public static string? Icon(string drawing, string level)
    {
        var names = drawing.Split('|');
        return names.Where(static name => !name.Contains('#')).Concat(names.Reverse()).SelectMany(PartsOf)
            .Where(static part => part.Id == Small).Select(part => $"{part.Key}:{level}").FirstOrDefault();
    }

    /// <summary>What a station shows in addition as long as it is in a state: "Work", "Danger".</summary>
    public static IEnumerable<(string State, string Picture)> States(string drawing) => PartsOf(drawing).Where(static part => IsState(part.Id));

    private static IEnumerable<string> Layers(string name, string level, string? product)
    {
        var parts = PartsOf(name).ToArray();
        if (name.Contains('#') || parts.Length == 0) return [$"{Folder}{name}:{level}"];
        return parts.Where(part => !IsState(part.Id) && part.Id != Small && IsReached(part.Id, level))
            .Where(part => !IsPlace(part.Id) || product is not null)
            .Select(part => IsPlace(part.Id) ? $"({product})@{part.Key}" : $"{part.Key}:{level}");
    }

    private static IEnumerable<(string Id, string Key)> PartsOf(string drawing) =>
        from name in drawing.Split('|')
        let file = Folder + name.Split('#')[0]
        from part in World.Content.ReadPicture(file)?.Parts ?? []
        select (part.Id, $"{file}#{part.Id}");

    private static bool IsState(string id) => char.IsUpper(id[0]);

    private static bool IsPlace(string id) => id.StartsWith(Place, StringComparison.Ordinal);

    private static bool IsReached(string id, string level)
    {
        if (!id.StartsWith(Ornament, StringComparison.Ordinal)) return true;
        var from = id[Ornament.Length..];
        return from == level || (int.TryParse(from, out var number) && int.TryParse(level, out var reached) && number <= reached);
    }
}
