namespace Amberlyn.Level.Shop;

/// <summary>
/// Puts the picture of a station together: its drawing in the material of the upgrade level, the ornaments earned so far, and in its
/// places the picture of what it holds. content/Art/README.md tells how to draw one.
/// </summary>
internal static class StationPicture
{
    private const string Folder = "Art/Level/", Ornament = "level-", Place = "hold";

    /// <param name="drawing">"rail", or several on the same ground, "steamer|hanger".</param>
    /// <param name="level">"1" and up, or "Super".</param>
    public static string Compose(string drawing, string level, string? product = null) =>
        string.Join('|', drawing.Split('|').SelectMany(name => Layers(Folder + name, level, product)));

    /// <summary>What a station shows in addition as long as it is in a state: "Work", "Danger".</summary>
    public static IEnumerable<(string State, string Picture)> States(string drawing) =>
        from name in drawing.Split('|', StringSplitOptions.RemoveEmptyEntries)
        where !name.Contains('#')
        from part in World.Content.ReadPicture(Folder + name)?.Parts ?? []
        where IsState(part.Id)
        select (part.Id, $"{Folder}{name}#{part.Id}");

    private static IEnumerable<string> Layers(string file, string level, string? product)
    {
        var parts = World.Content.ReadPicture(file)?.Parts ?? [];
        if (parts.Count == 0 || file.Contains('#')) yield return $"{file}:{level}";
        else
        {
            foreach (var part in parts.Where(part => !IsState(part.Id)))
            {
                if (part.Id.StartsWith(Place, StringComparison.Ordinal))
                {
                    if (product is not null) yield return $"({product})@{file}#{part.Id}";
                }
                else if (IsThere(part.Id, level)) yield return $"{file}#{part.Id}:{level}";
            }
        }
    }

    private static bool IsState(string id) => char.IsUpper(id[0]);

    private static bool IsThere(string id, string level)
    {
        if (!id.StartsWith(Ornament, StringComparison.Ordinal)) return true;
        var from = id[Ornament.Length..];
        return from == level || (int.TryParse(from, out var number) && int.TryParse(level, out var reached) && number <= reached);
    }
}
