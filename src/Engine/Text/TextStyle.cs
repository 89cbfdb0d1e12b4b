namespace Amberlyn.Engine;

/// <summary>Where lines stand in their rectangle.</summary>
public enum TextAlign { Left, Centre, Right }

/// <summary>How a text looks; sizes in design pixels. The kit's styles stand in one place in the game.</summary>
public sealed record TextStyle
{
    /// <summary>File name in "content/Fonts" without ending.</summary>
    public string Font { get; init; } = "Fredoka";

    public float Size { get; init; } = 30;

    public Colour Colour { get; init; } = "#6B3A63";

    /// <summary>At the foot of the letters, when it differs from the colour at their head.</summary>
    public Colour? LowerColour { get; init; }

    public Colour Outline { get; init; } = Colour.Clear;

    /// <summary>As a share of the size; half of it lies outside of the letter.</summary>
    public float OutlineWidth { get; init; }
}
