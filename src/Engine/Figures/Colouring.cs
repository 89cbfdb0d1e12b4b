namespace Amberlyn.Engine;

/// <summary>Which colours a part is painted in, by the names of their rows in "content/Figures/Colours.json".</summary>
/// <param name="Own">What stands behind the colon: "teal/cream", or "off".</param>
internal readonly record struct Colouring(string? Skin, string? Hair, string? Iris, string? Own)
{
    public Colouring(Person? person, string? own) : this(person?.Skin, person?.Hair, person?.Iris, own) { }

    /// <summary>From a drawn colour to the wanted one.</summary>
    public Dictionary<string, string> Exchange(SvgFile file)
    {
        var colours = World.Content.Colours.Exchange(("skin", Skin), ("hair", Hair), ("iris", Iris));
        if (Own is not null)
            foreach (var (drawn, wanted) in World.Content.Colours.Exchange(file, Own)) colours[drawn] = wanted;
        return colours;
    }
}
