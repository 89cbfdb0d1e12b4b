using System.Globalization;

namespace Amberlyn.Looks;

/// <summary>
/// Moves a part of a station as "data-move" in its drawing says. The last number is always the duration of one cycle in seconds. "spin 1" rotates the
/// part. "turn 12 .6" swings it by 12 degrees to both sides of its pivot. "shift 2 -16 .3" moves it 2 units to the right and 16 down, and back.
/// "glow .1 .6" fades it to an opacity of 0.1, and back.
/// </summary>
/// <param name="pivot">Centre of the rotation, relative to the node.</param>
/// <param name="unit">Length of one unit of the drawing, in units of the scene.</param>
internal sealed class Movement(string move, Vector2 pivot, float unit) : Component
{
    private readonly string _kind = move.Split(' ')[0];
    private readonly float[] _numbers = [.. move.Split(' ').Skip(1).Select(static word => float.Parse(word, CultureInfo.InvariantCulture))];
    private float _done;

    /// <summary>The part moves only while this node is active; null if it always moves.</summary>
    public Node? During { get; init; }

    protected override void OnUpdate()
    {
        var ends = During is { Active: false };
        if (ends && _done == 0) return;
        _done += World.Clock.Delta / _numbers[^1];
        // Finish the current cycle before the part stops, so that it stops where it started.
        if (_done >= 1) _done = ends ? 0 : _done % 1;
        var there = (1 - MathF.Cos(_done * MathF.Tau)) / 2;
        switch (_kind)
        {
            case "turn": Turn(_numbers[0] * MathF.Sin(_done * MathF.Tau)); break;
            case "spin": Turn(360 * _done); break;
            case "shift": Node.Position = new Vector2(_numbers[0], _numbers[1]) * unit * there; break;
            case "glow": Node.Get<Picture>()!.Alpha = 1 + (_numbers[0] - 1) * there; break;
        }
    }

    private void Turn(float clockwise)
    {
        Node.Rotation = -clockwise;
        Node.Position = pivot - Vector2.Transform(pivot, Matrix3x2.CreateRotation(-clockwise * MathF.PI / 180));
    }
}
