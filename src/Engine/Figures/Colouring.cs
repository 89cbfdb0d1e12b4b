namespace Amberlyn.Engine;

/// <summary>Which colours a part is painted in, by the names of their rows in "content/Figures/Colours.json".</summary>
internal readonly record struct Colouring(string? Skin, string? Hair, string? Iris, string? Cloth, string? Trim)
{
    private static readonly PerGame<Dictionary<string, Dictionary<string, string[]>>> Rows =
        new(() => FigureContent.Read<Dictionary<string, Dictionary<string, string[]>>>("Figures/Colours.json"));

    public Colouring(Person? person, string? cloth, string? trim) : this(person?.Skin, person?.Hair, person?.Iris, cloth, trim) { }

    /// <summary>
    /// From a drawn colour to the wanted one. Pictures are drawn in the first row of each kind; its colours are exchanged, place by
    /// place, for those of the named row.
    /// </summary>
    public Dictionary<string, string> Exchange()
    {
        var colours = new Dictionary<string, string>();
        foreach (var (kind, name) in new[] { ("skin", Skin), ("hair", Hair), ("iris", Iris), ("cloth", Cloth), ("trim", Trim) })
        {
            if (string.IsNullOrEmpty(name)) continue;
            if (!Rows.Value[kind].TryGetValue(name, out var row)) throw new ContentException("Figures/Colours.json", 0, $"no '{name}' among '{kind}'");
            var drawn = Rows.Value[kind].First().Value;
            for (var i = 0; i < drawn.Length; i++) colours[drawn[i].ToUpperInvariant()] = row[i];
        }
        return colours;
    }
}
