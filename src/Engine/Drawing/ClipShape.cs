using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Cuts convex shapes at the four edges of a <see cref="Box"/>.</summary>
internal static class ClipShape
{
    /// <summary>
    /// Cuts off what lies outside <paramref name="clip"/>: replaces the shape's corners with those of the rest, and returns their number.
    /// <paramref name="corners"/> and <paramref name="scratch"/> need room for four more than <paramref name="count"/>.
    /// </summary>
    public static int Cut(Span<Vertex> corners, int count, Span<Vertex> scratch, Box clip)
    {
        var (min, max) = (clip.Min, clip.Max);
        count = Cut(corners, count, scratch, new Vector3(1, 0, -min.X));
        count = Cut(scratch, count, corners, new Vector3(-1, 0, max.X));
        count = Cut(corners, count, scratch, new Vector3(0, 1, -min.Y));
        return Cut(scratch, count, corners, new Vector3(0, -1, max.Y));
    }

    // A point is inside if x * edge.X + y * edge.Y + edge.Z is not negative.
    private static int Cut(ReadOnlySpan<Vertex> from, int count, Span<Vertex> to, Vector3 edge)
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            ref readonly var a = ref from[i];
            ref readonly var b = ref from[(i + 1) % count];
            float inA = Distance(a, edge), inB = Distance(b, edge);
            if (inA >= 0) to[kept++] = a;
            // Always cut from the inner corner, so that triangles with a common edge are cut at exactly the same point.
            if (inA >= 0 && inB < 0) to[kept++] = Between(a, b, inA / (inA - inB));
            else if (inA < 0 && inB >= 0) to[kept++] = Between(b, a, inB / (inB - inA));
        }
        return kept;
    }

    private static float Distance(in Vertex vertex, Vector3 edge) => vertex.Position.X * edge.X + vertex.Position.Y * edge.Y + edge.Z;

    private static Vertex Between(in Vertex a, in Vertex b, float share)
    {
        var colour = a.Colour;
        if (a.Colour != b.Colour)
        {
            colour = 0;
            for (var shift = 0; shift < 32; shift += 8)
                colour |= (uint)float.Lerp(a.Colour >> shift & 255, b.Colour >> shift & 255, share) << shift;
        }
        return new Vertex(Vector3.Lerp(a.Position, b.Position, share), colour, Vector2.Lerp(a.Texture, b.Texture, share));
    }
}
