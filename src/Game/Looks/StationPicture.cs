using Amberlyn.Level.Shop;

namespace Amberlyn.Looks;

/// <summary>
/// Builds the picture of a station or mannequin: its drawing in the colours of the upgrade level, with all ornaments up to that level and the product
/// that it holds. content/Art/README.md explains how to draw a station.
/// </summary>
internal static class StationPicture
{
    private const string Folder = "Art/Level/", Ornament = "level-", Place = "hold", Small = "icon";

    /// <summary>Particle effects of stations. The SVG attribute "data-steam" on the group of a state sets where the effect "Steam" rises.</summary>
    private static readonly string[] Clouds = ["Steam", "Smoke", "Powder"];

    /// <param name="drawing">
    /// For example "rail"; "steamer|hanger" for two drawings on the same ground; "rail@large#rail" for the drawing "rail" in the size of the part
    /// "rail" of the drawing "large".
    /// </param>
    /// <param name="level">Upgrade level: "1" and up, or "Super".</param>
    public static string Compose(string drawing, string level, string? product = null)
    {
        if (drawing.Split('@') is [var thing, var size]) return $"({Compose(thing, level, product)})@{Folder}{size}";
        return string.Join('|', drawing.Split('|').SelectMany(name => Layers(name, level, product)).Select(static layer => layer.Key));
    }

    /// <summary>
    /// Returns the small picture that a drawing contains for lists; null if it contains none. If the station combines several drawings, whole
    /// drawings are searched before parts such as "mannequin#torso".
    /// </summary>
    public static string? Icon(string drawing, string level)
    {
        var names = drawing.Split('|');
        return names.Where(static name => !name.Contains('#')).Concat(names.Reverse()).SelectMany(PartsOf)
            .Where(static part => part.Group.Id == Small).Select(part => $"{part.Key}:{level}").FirstOrDefault();
    }

    /// <summary>
    /// Makes the station as it stands in a shop. Moving parts are nodes of their own. Parts that are visible in only one state are in a hidden node
    /// with the name of that state, such as "Work" or "Danger".
    /// </summary>
    public static Node Create(string drawing, string level, string? product)
    {
        var station = new Node();
        if (drawing.Contains('@')) return station.With(new Picture(Compose(drawing, level, product)));
        var states = PartsOf(drawing).Where(static part => IsState(part.Group.Id)).GroupBy(static part => part.Group.Id.Split('-')[0])
            .Select(CreateState).ToArray();
        var work = Array.Find(states, static state => state.Name == "Work");
        var still = new List<string>();
        foreach (var (file, group, key) in drawing.Split('|').SelectMany(name => Layers(name, level, product)))
        {
            if (group?.Data.ContainsKey("move") != true)
            {
                still.Add(key);
                continue;
            }
            AddStill();
            station.Add(Piece(file!, group, key, work));
        }
        AddStill();
        station.Add(states);
        station.With(SimpleEntityAnimation.For(states));
        return station;

        void AddStill()
        {
            if (still.Count == 0) return;
            var picture = new Picture(string.Join('|', still));
            if (station.Children.Count == 0) station.With(picture);
            else station.Add(new Node("still").With(picture));
            still.Clear();
        }
    }

    private static Node CreateState(IGrouping<string, (SvgFile File, SvgPart Group, string Key)> pieces)
    {
        var state = new Node(pieces.Key) { Active = false };
        foreach (var (file, group, key) in pieces)
        {
            state.Add(Piece(file, group, key));
            foreach (var recipe in Clouds)
            {
                if (SvgFile.Numbers(group.Data.GetValueOrDefault(recipe.ToLowerInvariant()), 2) is [var x, var y])
                    state.Add(new Node(recipe) { Position = Offset(file, x, y) }.With(new Particles(recipe)));
            }
        }
        return state;
    }

    /// <param name="during">The part moves only while this node is active; null if it always moves.</param>
    private static Node Piece(SvgFile file, SvgPart group, string key, Node? during = null)
    {
        var piece = new Node(group.Id.ToLowerInvariant()).With(new Picture(key));
        if (group.Data.GetValueOrDefault("move") is not { } move) return piece;
        var pivot = SvgFile.Numbers(group.Data.GetValueOrDefault("pivot"), 2) is [var x, var y] ? Offset(file, x, y) : default;
        return piece.With(new Movement(move, pivot, ScaleOf(file) / Screen.PixelsPerUnit) { During = during });
    }

    /// <summary>Converts a point of a drawing to its offset from the drawing's ground point, in units.</summary>
    private static Vector2 Offset(SvgFile file, float x, float y)
    {
        var ground = SvgFile.Numbers(file.Data["ground"], 2)!;
        return new Vector2(x - ground[0], ground[1] - y) * ScaleOf(file) / Screen.PixelsPerUnit;
    }

    private static float ScaleOf(SvgFile file) => SvgFile.Numbers(file.Data["scale"], 1)![0];

    private static IEnumerable<(SvgFile? File, SvgPart? Group, string Key)> Layers(string name, string level, string? product)
    {
        var parts = PartsOf(name).ToArray();
        if (name.Contains('#') || parts.Length == 0) return [(null, null, $"{Folder}{name}:{level}")];
        return
            from part in parts
            let id = part.Group.Id
            where !IsState(id) && id != Small && IsReached(id, level) && (!IsPlace(id) || product is not null)
            select ((SvgFile?)part.File, (SvgPart?)part.Group, IsPlace(id) ? $"({product})@{part.Key}" : $"{part.Key}:{level}");
    }

    private static IEnumerable<(SvgFile File, SvgPart Group, string Key)> PartsOf(string drawing) =>
        from name in drawing.Split('@')[0].Split('|')
        let key = Folder + name.Split('#')[0]
        let file = World.Content.ReadPicture(key)
        where file is not null
        from part in file.Parts
        select (file, part, $"{key}#{part.Id}");

    private static bool IsState(string id) => char.IsUpper(id[0]);

    private static bool IsPlace(string id) => id.StartsWith(Place, StringComparison.Ordinal);

    private static bool IsReached(string id, string level)
    {
        if (!id.StartsWith(Ornament, StringComparison.Ordinal)) return true;
        var from = id[Ornament.Length..];
        return from == level || (int.TryParse(from, out var number) && int.TryParse(level, out var reached) && number <= reached);
    }
}
