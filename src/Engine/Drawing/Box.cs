using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Rectangle that is not rotated: its corner with the smallest coordinates, and its size.</summary>
public readonly record struct Box(Vector2 Min, Vector2 Size)
{
    public Box(float x, float y, float width, float height) : this(new Vector2(x, y), new Vector2(width, height)) { }

    public Vector2 Max => Min + Size;

    public Vector2 Centre => Min + Size / 2;

    public float Area => Size.X * Size.Y;

    public static Box Between(Vector2 min, Vector2 max) => new(min, max - min);

    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;

    public Box Intersect(Box other)
    {
        var min = Vector2.Max(Min, other.Min);
        return new Box(min, Vector2.Max(Vector2.Min(Max, other.Max) - min, Vector2.Zero));
    }

    /// <summary>
    /// Returns this rectangle without the part that lies in the other one. If the rest is not a rectangle, returns this one unchanged.
    /// </summary>
    public Box Without(Box other)
    {
        Vector2 low = Min, high = Max, from = other.Min, to = other.Max;
        if (from.X <= low.X && to.X >= high.X)
        {
            if (from.Y <= low.Y) low.Y = Math.Clamp(to.Y, low.Y, high.Y);
            else if (to.Y >= high.Y) high.Y = Math.Clamp(from.Y, low.Y, high.Y);
        }
        else if (from.Y <= low.Y && to.Y >= high.Y)
        {
            if (from.X <= low.X) low.X = Math.Clamp(to.X, low.X, high.X);
            else if (to.X >= high.X) high.X = Math.Clamp(from.X, low.X, high.X);
        }
        return new Box(low, high - low);
    }

    /// <summary>Returns the smallest rectangle around both.</summary>
    public Box Around(Box other)
    {
        var min = Vector2.Min(Min, other.Min);
        return new Box(min, Vector2.Max(Max, other.Max) - min);
    }

    /// <summary>Transforms this rectangle. If it is rotated by that, returns the smallest <see cref="Box"/> around it.</summary>
    public Box Transform(in Matrix3x2 matrix)
    {
        Vector2 a = Vector2.Transform(Min, matrix), b = Vector2.Transform(Max, matrix);
        Vector2 c = Vector2.Transform(new Vector2(Min.X, Max.Y), matrix), d = Vector2.Transform(new Vector2(Max.X, Min.Y), matrix);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        return new Box(min, Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)) - min);
    }
}
