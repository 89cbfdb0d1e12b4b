namespace Amberlyn.Engine;

public enum FillKind { None, Horizontal, Vertical, Radial }

/// <summary>
/// Shows a picture by its key, a path below "content" without ending ("Art/Level/bench"), or one named part of it ("…#wheel").
/// In a scene it stands on its ground point in its own size; on a canvas it fills the node's rectangle.
/// </summary>
public class Picture(string? key = null) : Graphic
{
    public string? Key { get; set; } = key;

    /// <summary>0 to 1: how much of it is shown.</summary>
    public float Fill { get; set; } = 1;

    public FillKind FillKind { get; set; }

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    public bool KeepShape { get; set; }

    protected internal override void Draw(Brush brush) { }
}
