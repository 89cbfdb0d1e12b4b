using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Draws parts of a picture in rectangles. Parts are measured in design pixels from the picture's lower left corner.</summary>
/// <param name="covers">Part of the picture that the sprite shows. The rest is transparent.</param>
internal readonly struct PictureQuads(Brush brush, Sprite sprite, Box covers, Colour tint)
{
    private static readonly int[] Fan = [0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6];

    /// <summary>Stretches a part of the picture over <paramref name="target"/> and draws what lies inside <paramref name="shown"/>.</summary>
    public void Part(Box part, Box target, Box shown)
    {
        if (part.Size.X <= 0 || part.Size.Y <= 0 || target.Size.X <= 0 || target.Size.Y <= 0) return;
        var stretch = target.Size / part.Size;
        var painted = part.Intersect(covers);
        var place = new Box(target.Min + (painted.Min - part.Min) * stretch, painted.Size * stretch).Intersect(shown);
        if (place.Size.X <= 0 || place.Size.Y <= 0) return;
        var low = TextureAt(part.Min + (place.Min - target.Min) / stretch);
        var high = TextureAt(part.Min + (place.Max - target.Min) / stretch);
        brush.Quad(sprite.Page, place, new Box(low.X, high.Y, high.X - low.X, low.Y - high.Y), tint);
    }

    /// <summary>
    /// Returns where a part of the picture appears when the picture is stretched with nine-slice borders. Repeating borders are left out, because
    /// they show the same part in several places.
    /// </summary>
    /// <param name="edges">Scale of the borders.</param>
    public static Box PlaceOf(Box part, PictureShape shape, float edges, Box target)
    {
        var (middle, shownMiddle) = Middle(shape, edges, target);
        if (shape.RepeatsEdges) part = part.Intersect(middle);
        return Box.Between(Place(part.Min), Place(part.Max));

        Vector2 Place(Vector2 point) => new(
            Along(point.X, shape.Size.X, middle.Min.X, middle.Max.X, target.Min.X, target.Max.X, shownMiddle.Min.X, shownMiddle.Max.X),
            Along(point.Y, shape.Size.Y, middle.Min.Y, middle.Max.Y, target.Min.Y, target.Max.Y, shownMiddle.Min.Y, shownMiddle.Max.Y));

        static float Along(float at, float length, float low, float high, float min, float max, float shownLow, float shownHigh) =>
            at <= low ? float.Lerp(min, shownLow, low > 0 ? at / low : 1)
            : at >= high ? float.Lerp(shownHigh, max, length > high ? (at - high) / (length - high) : 0)
            : float.Lerp(shownLow, shownHigh, (at - low) / (high - low));
    }

    /// <summary>Draws the picture with nine-slice borders, which keep their width while the rest is stretched.</summary>
    /// <param name="edges">Scale of the borders.</param>
    public void Sliced(PictureShape shape, float edges, Box target, Box shown)
    {
        var (middle, shownMiddle) = Middle(shape, edges, target);
        ReadOnlySpan<Vector2> from = [Vector2.Zero, middle.Min, middle.Max, shape.Size];
        ReadOnlySpan<Vector2> to = [target.Min, shownMiddle.Min, shownMiddle.Max, target.Max];
        for (var x = 0; x < 3; x++)
            for (var y = 0; y < 3; y++)
            {
                Box part = Between(from, x, y), place = Between(to, x, y);
                if (shape.RepeatsEdges && (x == 1) != (y == 1)) Row(part, place, x == 1, y == 1, shown);
                else Part(part, place, shown);
            }
    }

    /// <summary>
    /// Repeats a part of the picture along the target. The copies are stretched or shrunk a little, so that a whole number of them fits.
    /// </summary>
    private void Row(Box part, Box target, bool across, bool up, Box shown)
    {
        var way = new Vector2(across ? 1 : 0, up ? 1 : 0);
        var count = Math.Max(1, MathF.Round(Vector2.Dot(target.Size, way) / Math.Max(1, Vector2.Dot(part.Size, way))));
        var step = target.Size * way / count;
        var size = target.Size - step * (count - 1);
        for (var i = 0; i < count; i++) Part(part, new Box(target.Min + step * i, size), shown);
    }

    public void Repeat(Vector2 size, Box target, Vector2 offset)
    {
        var first = target.Min - new Vector2(offset.X - MathF.Floor(offset.X), offset.Y - MathF.Floor(offset.Y)) * size;
        for (var x = first.X; x < target.Max.X; x += size.X)
            for (var y = first.Y; y < target.Max.Y; y += size.Y)
                Part(new Box(Vector2.Zero, size), new Box(new Vector2(x, y), size), target);
    }

    /// <summary>Draws a sector of the picture, clockwise from the top.</summary>
    /// <param name="share">Size of the sector; 1 is the full circle.</param>
    public void Sector(Box part, Box target, float share)
    {
        var stretch = target.Size / part.Size;
        var painted = new Box(target.Min + (covers.Min - part.Min) * stretch, covers.Size * stretch);
        var centre = Vector2.Clamp(target.Centre, painted.Min, painted.Max);
        Span<Vector2> points = stackalloc Vector2[7], textures = stackalloc Vector2[7];
        var count = 0;
        points[count++] = centre;
        points[count++] = new Vector2(centre.X, painted.Max.Y);
        ReadOnlySpan<Vector2> corners = [painted.Max, new(painted.Max.X, painted.Min.Y), painted.Min, new(painted.Min.X, painted.Max.Y)];
        foreach (var corner in corners)
            if (Turn(corner - centre) < share) points[count++] = corner;
        var (sin, cos) = MathF.SinCos(share * MathF.Tau);
        var across = sin > 0 ? painted.Max.X - centre.X : centre.X - painted.Min.X;
        var along = cos > 0 ? painted.Max.Y - centre.Y : centre.Y - painted.Min.Y;
        var reach = Math.Min(across / Math.Max(Math.Abs(sin), 1e-6f), along / Math.Max(Math.Abs(cos), 1e-6f));
        points[count++] = centre + new Vector2(sin, cos) * reach;
        for (var i = 0; i < count; i++) textures[i] = TextureAt(part.Min + (points[i] - target.Min) / stretch);
        brush.Mesh(sprite.Page, points[..count], textures[..count], Fan.AsSpan(0, (count - 2) * 3), tint);
    }

    /// <summary>
    /// Returns the part of the picture between its nine-slice borders, and the rectangle in which it is drawn. If the target is too small, all
    /// borders shrink by the same factor, so that corners stay round.
    /// </summary>
    private static (Box Part, Box Place) Middle(PictureShape shape, float edges, Box target)
    {
        Vector2 low = new(shape.Slice.X, shape.Slice.Y), high = new(shape.Slice.Z, shape.Slice.W);
        var room = target.Size / Vector2.Max(low + high, Vector2.One);
        var fit = Math.Min(edges, Math.Min(room.X, room.Y));
        return (Box.Between(low, shape.Size - high), Box.Between(target.Min + low * fit, target.Max - high * fit));
    }

    private static float Turn(Vector2 way)
    {
        var share = MathF.Atan2(way.X, way.Y) / MathF.Tau;
        return share < 0 ? share + 1 : share;
    }

    private static Box Between(ReadOnlySpan<Vector2> lines, int x, int y) =>
        new(lines[x].X, lines[y].Y, lines[x + 1].X - lines[x].X, lines[y + 1].Y - lines[y].Y);

    private Vector2 TextureAt(Vector2 point)
    {
        var share = (point - covers.Min) / covers.Size;
        return sprite.Texture.Min + new Vector2(share.X, 1 - share.Y) * sprite.Texture.Size;
    }
}
