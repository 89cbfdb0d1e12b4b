using System.Buffers.Binary;
using Rows = System.Collections.Generic.Dictionary<string, System.Collections.Generic.Dictionary<string, string[]>>;

namespace Amberlyn.Engine;

/// <summary>
/// Rows of colours from "content/Figures/Colours.json", by kind. Pictures are drawn in the first row of each kind and shown in any
/// other: colours are exchanged place by place. Rows of the kind "all" replace every colour, by its lightness. For any thread.
/// </summary>
internal sealed class ColourTable(Func<string, Rows> read)
{
    private const string File = "Figures/Colours.json";

    /// <summary>Kinds whose rows are known by their name alone: of a shop, a city, an upgrade level.</summary>
    private static readonly string[] Named = ["shop", "town", "level"];

    private readonly Lazy<Rows> _rows = new(() => read(File));

    /// <summary>From a drawn colour, "#RRGGBB" in capitals, to the wanted one. A kind without a name stays as it is drawn.</summary>
    public Dictionary<string, string> Exchange(params ReadOnlySpan<(string Kind, string? Name)> wanted)
    {
        var colours = new Dictionary<string, string>();
        foreach (var (kind, name) in wanted)
        {
            if (string.IsNullOrEmpty(name)) continue;
            var rows = _rows.Value.GetValueOrDefault(kind) ?? [];
            var drawn = rows.Values.FirstOrDefault([]);
            if (!rows.TryGetValue(name, out var row) || row.Length < drawn.Length)
                throw new ContentException(File, 0, $"no whole row '{name}' among '{kind}'");
            for (var i = 0; i < drawn.Length; i++) colours[drawn[i].ToUpperInvariant()] = row[i];
        }
        return colours;
    }

    /// <summary>
    /// What stands behind the colon of a picture's key: "cloth", "cloth/trim", a shop, city or level, or a row for every colour of the file.
    /// </summary>
    public Dictionary<string, string> Exchange(SvgFile file, string names)
    {
        if (_rows.Value.GetValueOrDefault("all")?.GetValueOrDefault(names) is { } row)
            return file.Colours.ToDictionary(static drawn => drawn, drawn => Replace(drawn, row));
        foreach (var kind in Named)
            if (_rows.Value.GetValueOrDefault(kind)?.ContainsKey(names) == true) return Exchange((kind, names));
        var words = names.Split('/');
        return Exchange(("cloth", words[0]), ("trim", words.ElementAtOrDefault(1)));
    }

    /// <summary>The row runs from light to dark.</summary>
    private static string Replace(Colour drawn, string[] row)
    {
        var place = (1 - (drawn.R * 0.3f + drawn.G * 0.59f + drawn.B * 0.11f)) * (row.Length - 1);
        var first = Math.Clamp((int)place, 0, row.Length - 2);
        return $"#{BinaryPrimitives.ReverseEndianness(Colour.Lerp(row[first], row[first + 1], place - first).Packed) >> 8:X6}";
    }
}
