using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Takes presses in its node's rectangle, grown to a comfortable size, and shows nothing.</summary>
public sealed class HitArea : Graphic
{
    /// <summary>In design pixels; a smaller rectangle takes presses around it too.</summary>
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
