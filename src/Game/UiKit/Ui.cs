namespace Amberlyn.UiKit;

/// <summary>A node around its main component, for which it also stands: a field that wants a label takes <c>Text("3")</c>.</summary>
public class Ui<T>(T part) : UiNode where T : Component
{
    public T Part { get; } = part;

    public static implicit operator T(Ui<T> node) => node.Part;
}

/// <summary>A point of the screen that a group of the head-up display holds on to: shares of it from the lower left.</summary>
public static class Pin
{
    public static readonly Vector2 Centre = new(0.5f, 0.5f);
    public static readonly Vector2 Top = new(0.5f, 1);
    public static readonly Vector2 TopLeft = new(0, 1);
    public static readonly Vector2 TopRight = new(1, 1);
    public static readonly Vector2 Left = new(0, 0.5f);
    public static readonly Vector2 Right = new(1, 0.5f);
    public static readonly Vector2 Bottom = new(0.5f, 0);
    public static readonly Vector2 BottomLeft = new(0, 0);
    public static readonly Vector2 BottomRight = new(1, 0);
}

/// <summary>Where things stand, in the measures of the design: from the upper left, y downwards.</summary>
public static class Places
{
    private static readonly Vector2 Design = new(1920, 1080);

    /// <summary>
    /// The node's own point (0,0 = upper left, 1,1 = lower right) lies on the same point of its parent, moved by some pixels, also in
    /// a row or column.
    /// </summary>
    public static T At<T>(this T node, float x, float y, float right = 0, float down = 0) where T : UiNode
    {
        var point = new Vector2(x, 1 - y);
        node.Anchor = point;
        node.IsFree = true;
        // What takes the size of its content grows away from this point; all else keeps turning and scaling about its middle.
        if (node.Components.Any(static component => component is Label { Fit: true } or Stack { Fit: true })) node.Pivot = point;
        node.AnchoredPosition = new Vector2(right, -down) + (node.Pivot - point) * node.Size;
        return node;
    }

    /// <summary>A rectangle of the 1920 x 1080 screen that keeps its distance to an edge or corner in a larger one.</summary>
    public static T Place<T>(this T node, float x, float y, float width, float height, Vector2 pin) where T : UiNode
    {
        node.Anchor = pin;
        node.Size = new Vector2(width, height);
        var corner = new Vector2(x, Design.Y - y - height);
        node.AnchoredPosition = corner + node.Pivot * node.Size - pin * Design;
        return node;
    }

    /// <summary>Gives a row, column or text a size of its own in place of its content's.</summary>
    public static T Sized<T>(this T node, float width, float height) where T : UiNode
    {
        if (node.Get<Stack>() is { } stack) stack.Fit = false;
        if (node.Get<Label>() is { } label) label.Fit = false;
        node.Size = new Vector2(width, height);
        return node;
    }
}

/// <summary>The same for a component: what a view has made, its template places.</summary>
public static class PartPlaces
{
    public static T At<T>(this T part, float x, float y, float right = 0, float down = 0) where T : Component
    {
        ((UiNode)part.Node).At(x, y, right, down);
        return part;
    }

    public static T Place<T>(this T part, float x, float y, float width, float height, Vector2 pin) where T : Component
    {
        ((UiNode)part.Node).Place(x, y, width, height, pin);
        return part;
    }

    public static Label Caption(this Component part) => part.Node.Caption();

    public static T Hidden<T>(this T part) where T : Component
    {
        part.Node.Active = false;
        return part;
    }
}
