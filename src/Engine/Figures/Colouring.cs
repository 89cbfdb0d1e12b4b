namespace Amberlyn.Engine;

/// <summary>Which colours a part is painted in, by the names of their rows in "content/Figures/Colours.json".</summary>
internal readonly record struct Colouring(string? Skin, string? Hair, string? Iris, string? Cloth, string? Trim)
{
    public Colouring(Person? person, string? cloth, string? trim) : this(person?.Skin, person?.Hair, person?.Iris, cloth, trim) { }

    /// <summary>From a drawn colour to the wanted one.</summary>
    public Dictionary<string, string> Exchange() =>
        World.Content.Dyes.Exchange(("skin", Skin), ("hair", Hair), ("iris", Iris), ("cloth", Cloth), ("trim", Trim));
}
