using System.Buffers.Binary;
using Rows = System.Collections.Generic.Dictionary<string, System.Collections.Generic.Dictionary<string, string[]>>;

namespace Amberlyn.Engine;

/// <summary>
/// Replaces the colours of pictures. "content/Figures/Colours.json" holds rows of colours for each kind, such as "skin" or "cloth". Picture files are
/// drawn in the colours of the first row. To show a picture in another row, each colour is replaced by the one at the same place in that row. A row
/// of the kind "all" replaces every colour of a picture: it runs from light to dark, and the lightness of the old colour selects the new one. Any
/// thread may use this class.
/// </summary>
internal sealed class ColourTable(Func<string, Rows> read)
{
    private const string File = "Figures/Colours.json";

    /// <summary>
    /// Kinds that are clear from the name of the row in a picture's key: ":City_1/0" can only be a shop, ":City_1" a city and ":3" an upgrade level.
    /// </summary>
    private static readonly string[] Named = ["shop", "town", "level"];

    private readonly Lazy<Rows> _rows = new(() => read(File));

    /// <summary>
    /// Returns the new colour for each old one ("#RRGGBB" in capitals). The colours of a kind stay as they are if no row is named for it.
    /// </summary>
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

    /// <summary>Returns the new colour for each old one ("#RRGGBB" in capitals).</summary>
    /// <param name="names">
    /// Text behind the colon of a picture's key: the colour of the cloth ("teal") or of cloth and trim ("teal/cream"), a shop, a city, an upgrade
    /// level, or the name of a row that replaces all colours ("night").
    /// </param>
    public Dictionary<string, string> Exchange(SvgFile file, string names)
    {
        if (_rows.Value.GetValueOrDefault("all")?.GetValueOrDefault(names) is { } row)
            return file.Colours.ToDictionary(static drawn => drawn, drawn => Replace(drawn, row));
        foreach (var kind in Named)
            if (_rows.Value.GetValueOrDefault(kind)?.ContainsKey(names) == true) return Exchange((kind, names));
        var words = names.Split('/');
        return Exchange(("cloth", words[0]), ("trim", words.ElementAtOrDefault(1)));
    }

    /// <summary>Replaces a colour of a drawing: its lightness selects the new one from a row that runs from light to dark.</summary>
    private static string Replace(Colour drawn, string[] row)
    {
        var place = (1 - (drawn.R * 0.3f + drawn.G * 0.59f + drawn.B * 0.11f)) * (row.Length - 1);
        var first = Math.Clamp((int)place, 0, row.Length - 2);
        return $"#{BinaryPrimitives.ReverseEndianness(Colour.Lerp(row[first], row[first + 1], place - first).Packed) >> 8:X6}";
    }
}
