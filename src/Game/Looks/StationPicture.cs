namespace Amberlyn.Looks;

/// <summary>
/// Puts the picture of a station together: its drawing in the material of the upgrade level, the ornaments earned so far, and in its
/// places the picture of what it holds. content/Art/README.md tells how to draw one.
/// </summary>
internal static class StationPicture
{
    private const string Folder = "Art/Level/", Ornament = "level-", Place = "hold", Small = "icon";

    /// <param name="drawing">"rail"; several on the same ground, "steamer|hanger"; or in another size, "rail@large#rail".</param>
    /// <param name="level">"1" and up, or "Super".</param>
    public static string Compose(string drawing, string level, string? product = null)
    {
        if (drawing.Split('@') is [var thing, var size]) return $"({Compose(thing, level, product)})@{Folder}{size}";
        return string.Join('|', drawing.Split('|').SelectMany(name => Layers(name, level, product)));
    }

    /// <summary>For lists, when the whole station is too slim for them: of its first whole drawing, else of the last piece.</summary>
    public static string? Icon(string drawing, string level)
    {
        var names = drawing.Split('|');
        return names.Where(static name => !name.Contains('#')).Concat(names.Reverse()).SelectMany(PartsOf)
            .Where(static part => part.Id == Small).Select(part => $"{part.Key}:{level}").FirstOrDefault();
    }

    /// <summary>What a station shows in addition as long as it is in a state: hidden nodes, named "Work", "Danger".</summary>
    public static IEnumerable<Node> States(string drawing)
    {
        foreach (var (id, key) in PartsOf(drawing))
        {
            if (!IsState(id)) continue;
            var state = new Node(id) { Active = false, Components = { new Picture(key) } };
            if (World.Content.ReadPicture(key) is { } file && SvgFile.Numbers(file.Find(id)?.Data.GetValueOrDefault("steam"), 2) is [var x, var y])
                state.Children.Add(new Node("Steam") { Position = Offset(file, x, y), Components = { new Particles("Steam") } });
            yield return state;
        }
    }

    /// <summary>From the ground of a drawing to one of its points.</summary>
    private static Vector2 Offset(SvgFile file, float x, float y)
    {
        var (ground, scale) = (SvgFile.Numbers(file.Data["ground"], 2)!, SvgFile.Numbers(file.Data["scale"], 1)![0]);
        return new Vector2(x - ground[0], ground[1] - y) * scale / Screen.PixelsPerUnit;
    }

    private static IEnumerable<string> Layers(string name, string level, string? product)
    {
        var parts = PartsOf(name).ToArray();
        if (name.Contains('#') || parts.Length == 0) return [$"{Folder}{name}:{level}"];
        return parts.Where(part => !IsState(part.Id) && part.Id != Small && IsReached(part.Id, level))
            .Where(part => !IsPlace(part.Id) || product is not null)
            .Select(part => IsPlace(part.Id) ? $"({product})@{part.Key}" : $"{part.Key}:{level}");
    }

    private static IEnumerable<(string Id, string Key)> PartsOf(string drawing) =>
        from name in drawing.Split('@')[0].Split('|')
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
