using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>
/// Describes the view: the part of the world that is visible, with the world's 0,0 in its middle. It shows at least 1920 x 1080 design pixels, and
/// more in windows of other shapes, from 4:3 to the widest common screens (3440 x 1440). In even narrower or wider windows the rest stays dark.
/// </summary>
public sealed class Screen
{
    public const float PixelsPerUnit = 100;

    private static readonly Vector2 MinSize = new(1920, 1080);
    private static readonly Vector2 MaxSize = new(2580, 1440);

    public Screen() => Resize(1920, 1080);

    /// <summary>Size of the window in its pixels.</summary>
    public Vector2 Window { get; private set; }

    /// <summary>Size of the view in design pixels.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Window pixels in one design pixel.</summary>
    public float Sharpness { get; private set; }

    /// <summary>Visible rectangle of the world.</summary>
    public Box WorldBox => new(-Size / 2 / PixelsPerUnit, Size / PixelsPerUnit);

    /// <summary>Rectangle of the view within the window, in window pixels.</summary>
    public Box WindowBox => new(Window / 2 - Size * Sharpness / 2, Size * Sharpness);

    /// <summary>Transform from the world to window pixels, whose y points down.</summary>
    public Matrix3x2 Matrix { get; private set; }

    public event Action? Resized;

    public void Resize(float width, float height)
    {
        Window = Vector2.Max(new Vector2(width, height), Vector2.One);
        Sharpness = Math.Min(Window.X / MinSize.X, Window.Y / MinSize.Y);
        Size = Vector2.Min(Window / Sharpness, MaxSize);
        var scale = Sharpness * PixelsPerUnit;
        Matrix = new Matrix3x2(scale, 0, 0, -scale, Window.X / 2, Window.Y / 2);
        Resized?.Invoke();
    }

    public Vector2 ToWindow(Vector2 world) => Vector2.Transform(world, Matrix);

    public Vector2 ToWorld(Vector2 window)
    {
        var point = (window - Window / 2) / (Sharpness * PixelsPerUnit);
        return point with { Y = -point.Y };
    }
}
