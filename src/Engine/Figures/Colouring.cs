namespace Amberlyn.Engine;

/// <summary>Colours in which a part is painted, as names of rows in "content/Figures/Colours.json".</summary>
/// <param name="Own">Colours that the part's name lists after its colon, for example "teal/cream".</param>
internal readonly record struct Colouring(string? Skin, string? Hair, string? Iris, string? Own)
{
    public Colouring(Person? person, string? own) : this(person?.Skin, person?.Hair, person?.Iris, own) { }

    /// <summary>Returns the colours that are replaced in this picture, each with its new colour.</summary>
    public Dictionary<string, string> Exchange(SvgFile file)
    {
        var colours = World.Content.Colours.Exchange(("skin", Skin), ("hair", Hair), ("iris", Iris));
        if (Own is not null)
            foreach (var (drawn, wanted) in World.Content.Colours.Exchange(file, Own)) colours[drawn] = wanted;
        return colours;
    }
}
