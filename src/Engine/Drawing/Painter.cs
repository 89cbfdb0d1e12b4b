using System.Collections.Immutable;
using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Something under the pointer: a graphic of a canvas that takes presses, or a scene node with a collider.</summary>
public readonly record struct Hit(Node Node, bool OnCanvas);

/// <summary>Turns the living tree into triangles, and answers what lies under a point.</summary>
public static class Painter
{
    /// <summary>Covers smaller than this share of the view are not worth cutting others around them, nor are very many.</summary>
    private const float MinCover = 1 / 1000f;
    private const int MaxCovers = 48;

    /// <summary>Against the view.</summary>
    private const float MinSheet = 0.2f;

    private static readonly PerGame<(DrawOrder Order, Brush Brush, List<(Box Box, int Covers)> Clips)> Tools =
        new(() => (new DrawOrder(), new Brush(), []));
    private static readonly PerGame<Box[]> Covers = new(() => new Box[MaxCovers]);

    /// <summary>Sorting layers of the scene, back to front. "UI" is drawn above the windows, see <see cref="RaisedLayer"/>.</summary>
    public static ImmutableArray<string> Layers { get; } = ["Default", "Front", "UI"];

    /// <summary>What the window shows beside the view, when it is narrower or wider than the game can be.</summary>
    public static Colour Dark { get; } = "#2A1030";

    /// <summary>The present frame; the result is valid until the next call.</summary>
    /// <param name="isComplete">False when a player watches: who just came in is left out rather than waited for.</param>
    public static Brush Paint(bool isComplete = true)
    {
        PictureCache.Step();
        Pages.Step();
        var (order, brush, clips) = Tools.Value;
        var (view, window) = (World.Screen.Matrix, World.Screen.WindowBox);
        var visible = order.Visible();
        FindClips(visible, view, window, clips);
        brush.Begin(window, isComplete);
        var isDimmed = window.Size == World.Screen.Window && HasSheet(visible[^clips.Count..], window.Area);
        if (isDimmed) brush.ExpectSheet();
        for (var i = visible.Length - clips.Count; i < visible.Length; i++)
        {
            ref readonly var drawn = ref visible[i];
            brush.Matrix = drawn.What.Node.WorldMatrix * view;
            brush.Tint = Colour.White.Fade(drawn.Alpha);
            (brush.Clip, var covers) = clips[visible.Length - 1 - i];
            brush.Covered = new ArraySegment<Box>(Covers.Value, 0, covers);
            if (isDimmed) brush.Opaque = OpaqueOf(drawn, view) ?? default;
            Guard((Graphic)drawn.What, brush);
        }
        brush.End();
        Atlas.FreeUnused();
        return brush;
    }

    /// <summary>
    /// Front to back: where each graphic can be seen. What an opaque one covers is not drawn behind it; filling pixels is what a frame
    /// costs. The list ends where nothing is left to see.
    /// </summary>
    private static void FindClips(ReadOnlySpan<Drawn> visible, in Matrix3x2 view, Box open, List<(Box Box, int Covers)> clips)
    {
        clips.Clear();
        var (covers, count, minArea) = (Covers.Value, 0, open.Area * MinCover);
        for (var i = visible.Length - 1; i >= 0 && open.Size.X > 0 && open.Size.Y > 0; i--)
        {
            var graphic = (Graphic)visible[i].What;
            var clip = visible[i].Clip is { } outer ? open.Intersect(outer.Transform(view)) : open;
            clips.Add((clip, count));
            Guard(graphic, null);
            // A rounding error is no gap.
            if (OpaqueOf(visible[i], view) is not var (min, size)) continue;
            var cover = clip.Intersect(new Box(min - new Vector2(0.01f), size + new Vector2(0.02f)));
            var left = open.Without(cover);
            // Inside the view its outermost pixels are blended with what lies behind.
            if (left == open && cover.Area > minArea && count < MaxCovers)
                covers[count++] = Box.Between(cover.Min + Vector2.One, cover.Max - Vector2.One);
            open = left;
        }
    }

    /// <summary>In window pixels: where nothing behind it shines through.</summary>
    private static Box? OpaqueOf(in Drawn drawn, in Matrix3x2 view)
    {
        var graphic = (Graphic)drawn.What;
        if (drawn.Alpha < 1 || graphic.Tint.A < 1 || graphic.Opaque is not { } opaque) return null;
        var matrix = graphic.Node.WorldMatrix * view;
        return matrix is { M12: 0, M21: 0 } ? opaque.Transform(matrix) : null;
    }

    /// <summary>Something in one colour dims a large part of what lies behind it.</summary>
    private static bool HasSheet(ReadOnlySpan<Drawn> visible, float area)
    {
        var scale = World.Screen.Sharpness * Screen.PixelsPerUnit;
        foreach (ref readonly var drawn in visible)
            if (drawn.What is Picture { Key: null } sheet && sheet.Tint.A * drawn.Alpha is > 0 and < 1
                && sheet.Bounds.Transform(sheet.Node.WorldMatrix).Area * scale * scale > MinSheet * area) return true;
        return false;
    }

    /// <summary>What takes presses at this point of the world, front to back: canvases, then colliders in drawing order.</summary>
    public static IReadOnlyList<Hit> Under(Vector2 world)
    {
        var hits = new List<Hit>();
        foreach (ref readonly var drawn in Tools.Value.Order.Touchable())
            if (drawn.Covers(world)) hits.Insert(0, new Hit(drawn.What.Node, drawn.What is Graphic));
        return hits;
    }

    /// <summary>Draws, or prepares when there is no brush. One broken graphic harms no other, and is told only once.</summary>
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
