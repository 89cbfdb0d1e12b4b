namespace Amberlyn.UiKit;

/// <summary>Puts things into a scene by the measures of the design.</summary>
public static class Stage
{
    /// <summary>From a point of the 1920 x 1080 picture, y downwards, to the world.</summary>
    public static Vector2 Point(float x, float y) => new Vector2(x - 960, 540 - y) / Screen.PixelsPerUnit;

    /// <summary>A picture that stands on its ground point.</summary>
    public static Node Prop(string picture, float x, float y, float scale = 1, int order = 0) =>
        new Node(picture[(picture.LastIndexOfAny(['/', '#']) + 1)..]) { Position = Point(x, y), Scale = new Vector2(scale) }
            .With(new Picture(picture) { Order = order });
}
