namespace Amberlyn.UiKit;

/// <summary>Node that turns into its main component where one is expected. A property of type <see cref="Label"/> accepts <c>Text("3")</c>.</summary>
public class Ui<T>(T part) : UiNode where T : Component
{
    public T Part { get; } = part;

    public static implicit operator T(Ui<T> node) => node.Part;
}

/// <summary>Edges, corners and centre of the screen, for <see cref="Places.Place"/>: 0,0 is the lower left, 1,1 the upper right.</summary>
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

/// <summary>Places nodes by design pixels, from the upper left, y downwards.</summary>
public static class Places
{
    private static readonly Vector2 Design = new(1920, 1080);

    /// <summary>
    /// Places a point of the node (0,0 = upper left, 1,1 = lower right) on the same point of its parent, moved by some pixels. Rows and columns
    /// then leave the node where it is.
    /// </summary>
    public static T At<T>(this T node, float x, float y, float right = 0, float down = 0) where T : UiNode
    {
        var point = new Vector2(x, 1 - y);
        node.Anchor = point;
        node.IsFree = true;
        // A node that takes the size of its content gets its pivot at this point, so that it grows away from there. Other nodes keep their pivot, so
        // that they rotate about the same point as before.
        if (node.Components.Any(static component => component is Label { Fit: true } or Stack { Fit: true })) node.Pivot = point;
        node.AnchoredPosition = new Vector2(right, -down) + (node.Pivot - point) * node.Size;
        return node;
    }

    /// <summary>Gives the node a rectangle of the 1920 x 1080 screen, which keeps its distance to an edge or corner on larger screens.</summary>
    public static T Place<T>(this T node, float x, float y, float width, float height, Vector2 pin) where T : UiNode
    {
        node.Anchor = pin;
        node.Size = new Vector2(width, height);
        var corner = new Vector2(x, Design.Y - y - height);
        node.AnchoredPosition = corner + node.Pivot * node.Size - pin * Design;
        return node;
    }

    /// <summary>Gives the node a fixed size. A row, column or text then no longer takes the size of its content.</summary>
    public static T Sized<T>(this T node, float width, float height) where T : UiNode
    {
        if (node.Get<Stack>() is { } stack) stack.Fit = false;
        if (node.Get<Label>() is { } label) label.Fit = false;
        node.Size = new Vector2(width, height);
        return node;
    }
}

/// <summary>Offers the methods of <see cref="Places"/> for components: they place the component's node.</summary>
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
}
