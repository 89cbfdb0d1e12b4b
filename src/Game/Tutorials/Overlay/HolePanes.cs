namespace Amberlyn.Tutorials.Overlay;

/// <summary>Covers the whole screen except for a hole.</summary>
internal sealed class HolePanes : UiNode
{
    private readonly UiNode _left, _right, _top, _bottom;

    public HolePanes(Colour colour, bool takesPresses) : base("panes")
    {
        this.Stretch();
        this.Add(_left = Pane(), _right = Pane(), _top = Pane(), _bottom = Pane());

        UiNode Pane() => new UiNode("pane") { Pivot = Vector2.Zero, Anchor = Vector2.Zero }
            .With(new Picture { Tint = colour, TakesPresses = takesPresses });
    }

    /// <param name="hole">Rectangle in coordinates of this node.</param>
    public void Cut(Box hole)
    {
        var screen = Box;
        var open = hole.Intersect(screen);
        Place(_left, screen.Min, new Vector2(open.Min.X, screen.Max.Y));
        Place(_right, new Vector2(open.Max.X, screen.Min.Y), screen.Max);
        Place(_bottom, new Vector2(open.Min.X, screen.Min.Y), new Vector2(open.Max.X, open.Min.Y));
        Place(_top, new Vector2(open.Min.X, open.Max.Y), new Vector2(open.Max.X, screen.Max.Y));
    }

    private void Place(UiNode pane, Vector2 min, Vector2 max)
    {
        pane.AnchoredPosition = min - Box.Min;
        pane.Size = Vector2.Max(max - min, Vector2.Zero);
    }
}
