namespace Amberlyn.CityMap;

/// <summary>Finds places on the path that runs through every part of a city.</summary>
public static class Street
{
    /// <summary>Number of parts of a street. Each shop has one street.</summary>
    public const int Parts = 3;

    private const int Steps = 64;

    /// <summary>Distance of a pin's tip below the middle of the path, in pixels.</summary>
    private const float BelowMiddle = 6;

    /// <summary>Points of the path's cubic Bézier curves, as in its picture, in pixels of a part.</summary>
    private static readonly Vector2[] Curves =
    [
        new(-10, 640), new(140, 640), new(170, 740), new(330, 740), new(490, 740), new(520, 540), new(700, 540), new(880, 540),
        new(940, 640), new(1090, 640),
    ];

    private static readonly (float Distance, Vector2 Place)[] Path = Measure();

    /// <summary>Returns evenly spaced places for pins: the index of the street's part, and the position within that part in pixels.</summary>
    public static IEnumerable<(int Part, float X, float Y)> Pins(int count)
    {
        var length = Path[^1].Distance;
        for (var i = 0; i < count; i++)
        {
            var way = (i + 0.5f) / count * Parts;
            var place = At((way - MathF.Floor(way)) * length);
            yield return ((int)way, place.X, place.Y + BelowMiddle);
        }
    }

    private static Vector2 At(float distance)
    {
        var next = Array.FindIndex(Path, point => point.Distance > distance);
        var ((before, from), (after, to)) = (Path[next - 1], Path[next]);
        return Vector2.Lerp(from, to, (distance - before) / (after - before));
    }

    private static (float Distance, Vector2 Place)[] Measure()
    {
        var path = new List<(float Distance, Vector2 Place)>();
        for (var i = 0; i < Curves.Length / 3 * Steps; i++)
        {
            var place = OnCurve(Curves.AsSpan(i / Steps * 3, 4), i % Steps / (float)Steps);
            // Skip the ends of the path: they reach beyond the part.
            if (place.X is < 0 or > 1080) continue;
            path.Add((path.Count == 0 ? 0 : path[^1].Distance + Vector2.Distance(path[^1].Place, place), place));
        }
        return [.. path];
    }

    private static Vector2 OnCurve(ReadOnlySpan<Vector2> points, float share) => Vector2.Lerp(
        Vector2.Lerp(Vector2.Lerp(points[0], points[1], share), Vector2.Lerp(points[1], points[2], share), share),
        Vector2.Lerp(Vector2.Lerp(points[1], points[2], share), Vector2.Lerp(points[2], points[3], share), share), share);
}
