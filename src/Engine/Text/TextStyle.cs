namespace Amberlyn.Engine;

/// <summary>Horizontal position of text in its rectangle.</summary>
public enum TextAlign { Left, Centre, Right }

/// <summary>Look of a text. Sizes are in design pixels.</summary>
public sealed record TextStyle
{
    /// <summary>Name of a file in "content/Fonts", without its ending.</summary>
    public string Font { get; init; } = "Fredoka";

    public float Size { get; init; } = 30;

    public Colour Colour { get; init; } = "#6B3A63";

    /// <summary>Colour at the lower end of the characters, which then have a gradient; null: the same as at the upper end.</summary>
    public Colour? LowerColour { get; init; }

    public Colour Outline { get; init; } = Colour.Clear;

    /// <summary>Width of the outline as a share of the font size. Half of it lies outside of the characters.</summary>
    public float OutlineWidth { get; init; }
}
