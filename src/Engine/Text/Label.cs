namespace Amberlyn.Engine;

public enum TextAlign { Left, Centre, Right }

/// <summary>How a text looks; sizes in design pixels. The kit's styles stand in one place in the game.</summary>
public sealed record TextStyle
{
    /// <summary>File name in "content/Fonts" without ending.</summary>
    public string Font { get; init; } = "Fredoka";

    public float Size { get; init; } = 30;

    public Colour Colour { get; init; } = "#6B3A63";

    public Colour Outline { get; init; } = Colour.Clear;

    /// <summary>As a share of the size.</summary>
    public float OutlineWidth { get; init; }
}

/// <summary>Text in the node's rectangle. Knows the tags b, i, color=#RRGGBB, link=id and br.</summary>
public class Label(string text = "", TextStyle? style = null) : Graphic
{
    private string _text = text;

    /// <summary>Setting it ends the binding to a term.</summary>
    public string Text
    {
        get => _text;
        set
        {
            Term = null;
            _text = value;
        }
    }

    /// <summary>Shows the translation of this term and follows a change of language.</summary>
    public string? Term { get; set; }

    public TextStyle Style { get; set; } = style ?? new TextStyle();

    public TextAlign Align { get; set; } = TextAlign.Centre;

    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wrap { get; set; }

    /// <summary>A text too large for the rectangle shrinks, at most to 70 %.</summary>
    public bool Shrink { get; set; } = true;

    /// <summary>How many visible characters are shown; none = all.</summary>
    public int? Visible { get; set; }

    /// <summary>The link under a point of the world.</summary>
    public string? LinkAt(System.Numerics.Vector2 world) => null;

    protected internal override void Draw(Brush brush) { }
}
