using System.Globalization;

namespace Amberlyn.Looks;

/// <summary>
/// Moves a piece of a station as its drawing says: "turn 12 .6" swings it by 12 degrees to both sides of its pivot, "spin 1" turns it
/// round, "shift 0 -16 .3" takes it right and up by so many units and back, "glow .1 .6" fades it down to that share and back. The last
/// number is the seconds of one turn.
/// </summary>
/// <param name="pivot">From the node.</param>
/// <param name="unit">Length of one unit of the drawing.</param>
internal sealed class Movement(string move, Vector2 pivot, float unit) : Component
{
    private readonly string _kind = move.Split(' ')[0];
    private readonly float[] _numbers = [.. move.Split(' ').Skip(1).Select(static word => float.Parse(word, CultureInfo.InvariantCulture))];
    private float _done;

    /// <summary>It moves as long as this is shown; always when there is none.</summary>
    public Node? During { get; init; }

    protected override void OnUpdate()
    {
        var ends = During is { Active: false };
        if (ends && _done == 0) return;
        _done += World.Clock.Delta / _numbers[^1];
        // The last turn is brought to its end.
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
