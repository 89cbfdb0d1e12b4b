namespace Amberlyn.Engine;

/// <summary>Something under the pointer: a graphic of a canvas that takes presses, or a scene node with a collider.</summary>
public readonly record struct Hit(Node Node, bool OnCanvas);

/// <summary>Walks the living tree and turns it into triangles.</summary>
public static class Painter
{
    private static readonly PerGame<Brush> Brushes = new(() => new Brush());

    /// <summary>Sorting layers of the scene, back to front. "UI" is drawn above the windows.</summary>
    public static IReadOnlyList<string> Layers { get; } = ["Default", "Front", "UI"];

    /// <summary>The present frame; the result is valid until the next call.</summary>
    public static Brush Paint()
    {
        var brush = Brushes.Value;
        brush.Begin();
        brush.End();
        return brush;
    }

    /// <summary>Everything at this point of the world that takes presses, front to back: canvases, then colliders in drawing order.</summary>
    public static IReadOnlyList<Hit> Under(System.Numerics.Vector2 world) => throw new NotImplementedException();
}
