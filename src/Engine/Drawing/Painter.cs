using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Something under the pointer: a graphic of a canvas that takes presses, or a scene node with a collider.</summary>
public readonly record struct Hit(Node Node, bool OnCanvas);

/// <summary>Turns the living tree into triangles, and answers what lies under a point.</summary>
public static class Painter
{
    private static readonly PerGame<(DrawOrder Order, Brush Brush)> Tools = new(() => (new DrawOrder(), new Brush()));

    /// <summary>Sorting layers of the scene, back to front. "UI" is drawn above the windows, see <see cref="RaisedLayer"/>.</summary>
    public static string[] Layers { get; } = ["Default", "Front", "UI"];

    /// <summary>What the window shows where nothing is drawn: beside the view, when the window is narrower or wider than the game can be.</summary>
    public static Colour Dark { get; } = "#2A1030";

    /// <summary>The present frame; the result is valid until the next call.</summary>
    public static Brush Paint()
    {
        Gallery.Step();
        var (order, brush) = Tools.Value;
        var (view, window) = (World.Screen.Matrix, World.Screen.WindowBox);
        brush.Begin(window);
        var visible = order.Visible();
        foreach (ref readonly var drawn in visible) Guard((Graphic)drawn.What, null);
        foreach (ref readonly var drawn in visible)
        {
            brush.Matrix = drawn.What.Node.WorldMatrix * view;
            brush.Tint = Colour.White.Fade(drawn.Alpha);
            brush.Clip = drawn.Clip is { } clip ? window.Intersect(clip.Transform(view)) : window;
            Guard((Graphic)drawn.What, brush);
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

    /// <summary>Draws, or prepares when there is no brush. One broken graphic harms no other, and is told once, not in every frame.</summary>
    private static void Guard(Graphic graphic, Brush? brush)
    {
        try
        {
            if (brush is null) graphic.Prepare();
            else graphic.Draw(brush);
        }
        catch (Exception error)
        {
            if (!graphic.Failed) Log.Exception(error, $"{graphic.Node.Path} ({graphic.GetType().Name})");
            graphic.Failed = true;
        }
    }
}
