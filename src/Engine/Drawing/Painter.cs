using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Something under the pointer: a graphic of a canvas that takes presses, or a scene node with a collider.</summary>
public readonly record struct Hit(Node Node, bool OnCanvas);

/// <summary>Walks the living tree and turns it into triangles.</summary>
public static class Painter
{
    private static readonly PerGame<(DrawOrder Order, Brush Brush)> Tools = new(() => (new DrawOrder(), new Brush()));

    /// <summary>Sorting layers of the scene, back to front. "UI" is drawn above the windows.</summary>
    public static IReadOnlyList<string> Layers { get; } = ["Default", "Front", "UI"];

    /// <summary>The present frame; the result is valid until the next call.</summary>
    public static Brush Paint()
    {
        var (order, brush) = Tools.Value;
        var view = World.Screen.Matrix;
        brush.Begin();
        foreach (ref readonly var drawn in order.Visible())
        {
            if (drawn.Alpha <= 0) continue;
            brush.Matrix = drawn.What.Node.WorldMatrix * view;
            brush.Tint = Colour.White.Fade(drawn.Alpha);
            brush.Clip = drawn.Clip?.Transform(view);
            ((Graphic)drawn.What).Draw(brush);
        }
        brush.End();
        return brush;
    }

    /// <summary>Everything at this point of the world that takes presses, front to back: canvases, then colliders in drawing order.</summary>
    public static IReadOnlyList<Hit> Under(Vector2 world)
    {
        var hits = new List<Hit>();
        foreach (ref readonly var drawn in Tools.Value.Order.Touchable())
            if (drawn.Covers(world)) hits.Insert(0, new Hit(drawn.What.Node, drawn.What is Graphic));
        return hits;
    }
}
