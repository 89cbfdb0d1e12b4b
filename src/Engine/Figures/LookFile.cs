namespace Amberlyn.Engine;

/// <summary>People and the colours they are made of: one drawing serves many.</summary>
internal sealed class LookFile
{
    /// <summary>
    /// Per kind ("skin", "cloth") colour rows by name. A kind's first row is the one that pictures are drawn in; its colours are
    /// exchanged, place by place, for those of another row.
    /// </summary>
    public Dictionary<string, Dictionary<string, string[]>> Ramps { get; init; } = [];

    public Dictionary<string, Person> People { get; init; } = [];

    /// <summary>From a drawn colour to the wanted one; <paramref name="rows"/> are pairs of kind and name.</summary>
    public Dictionary<string, string> Exchange(params ReadOnlySpan<(string Kind, string? Row)> rows)
    {
        var colours = new Dictionary<string, string>();
        foreach (var (kind, name) in rows)
        {
            if (string.IsNullOrEmpty(name) || !Ramps.TryGetValue(kind, out var ramp) || !ramp.TryGetValue(name, out var row)) continue;
            var drawn = ramp.First().Value;
            for (var i = 0; i < drawn.Length && i < row.Length; i++) colours[drawn[i].ToUpperInvariant()] = row[i];
        }
        return colours;
    }
}

/// <summary>Somebody: skin, hair and eyes, head parts, a choice of clothes, and how the body differs from the drawn one.</summary>
internal sealed class Person
{
    /// <summary>The file with the body, when it is not the figure's own.</summary>
    public string? Body { get; init; }

    public string? Skin { get; init; }

    public string? Hair { get; init; }

    public string? Iris { get; init; }

    public string[] Parts { get; init; } = [];

    public string[][] Outfits { get; init; } = [];

    /// <summary>Buys for somebody else: carries this in place of everything that the shop hands over.</summary>
    public string? Takes { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>Numbers added to every pose, or multiplied with its sizes; "legs", "limbs" and "hips" shape the legs.</summary>
    public Dictionary<string, float> Shape { get; init; } = [];
}
