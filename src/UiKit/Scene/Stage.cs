namespace Amberlyn.UiKit;

/// <summary>Places things in a scene by design pixels.</summary>
public static class Stage
{
    /// <summary>Converts a point of the 1920 x 1080 design, y downwards, to world coordinates.</summary>
    public static Vector2 Point(float x, float y) => new Vector2(x - 960, 540 - y) / Screen.PixelsPerUnit;

    /// <summary>Creates a picture that stands with its ground point on the given point.</summary>
    public static Node Prop(string picture, float x, float y, float scale = 1, int order = 0) =>
        new Node(picture[(picture.LastIndexOfAny(['/', '#']) + 1)..]) { Position = Point(x, y), Scale = new Vector2(scale) }
            .With(new Picture(picture) { Order = order });
}
