using System.Numerics;

namespace Amberlyn.Engine;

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

    public TextPlace Place { get; set; } = TextPlace.Middle;

    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wrap { get; set; }

    /// <summary>A text too large for the rectangle shrinks, at most to 70 %.</summary>
    public bool Shrink { get; set; } = true;

    /// <summary>How many characters are shown, tags not counted; none = all.</summary>
    public int? Visible { get; set; }

    /// <summary>How many characters there are to show, tags not counted.</summary>
    public int Length => throw new NotImplementedException();

    /// <summary>A whole number as "12 480", for values that change every frame: it leaves nothing to clean up.</summary>
    public void SetNumber(long value) => throw new NotImplementedException();

    /// <summary>The room that the text takes at full size, in lines no longer than the width.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity) => throw new NotImplementedException();

    /// <summary>The link under a point of the world.</summary>
    public string? LinkAt(Vector2 world) => null;

    protected internal override void Draw(Brush brush) { }
}
