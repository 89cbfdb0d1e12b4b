using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Takes presses in its node's rectangle without showing anything. A small rectangle is enlarged, so that it is easy to hit.</summary>
public sealed class HitArea : Graphic
{
    /// <summary>Minimum size of the area that takes presses, in design pixels.</summary>
    private static readonly Vector2 AtLeast = new(72);

    public HitArea() => TakesPresses = true;

    public override Box Bounds
    {
        get
        {
            var box = base.Bounds;
            var size = Vector2.Max(box.Size, AtLeast);
            return new Box(box.Centre - size / 2, size);
        }
    }

    protected internal override void Draw(Brush brush) { }
}
