using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>
/// One source of a particle recipe (a file of "content/Particles" lists them). Lengths are design pixels, times seconds, angles degrees
/// counter-clockwise from the right. Two numbers mean: anything between them.
/// </summary>
internal sealed class Emitter
{
    /// <summary>One of these per particle.</summary>
    public required string[] Pictures { get; init; }

    /// <summary>Multiplied into the picture; one of these per particle.</summary>
    public string[] Colours { get; init; } = ["#FFFFFF"];

    /// <summary>How many appear at once at the start.</summary>
    public int Burst { get; init; }

    /// <summary>How many appear per second while it runs.</summary>
    public float Rate { get; init; }

    public float Delay { get; init; }

    /// <summary>How long it goes on after the delay; without end when negative.</summary>
    public float Duration { get; init; }

    public float[] Life { get; init; } = [1];

    /// <summary>Width and height of the area in which they appear, around the node.</summary>
    public float[] Area { get; init; } = [0, 0];

    public float[] Direction { get; init; } = [0, 360];

    public float[] Speed { get; init; } = [0];

    /// <summary>Pixels per second per second.</summary>
    public float[] Pull { get; init; } = [0, 0];

    /// <summary>Share of the speed that air takes within a second.</summary>
    public float Drag { get; init; }

    /// <summary>Swings to and fro: how far, and how often per second.</summary>
    public float[] Sway { get; init; } = [0, 0];

    public float[] Angle { get; init; } = [0];

    /// <summary>Degrees per second.</summary>
    public float[] Turn { get; init; } = [0];

    /// <summary>Tumbles like a coin: full turns per second.</summary>
    public float[] Flip { get; init; } = [0];

    /// <summary>Against the picture's own size.</summary>
    public float[] Size { get; init; } = [1];

    /// <summary>Factors of the size over a life, evenly spaced.</summary>
    public float[] Grow { get; init; } = [1];

    /// <summary>How much is to be seen over a life, evenly spaced.</summary>
    public float[] Fade { get; init; } = [1, 1, 1, 0];

    public bool IsEndless => Duration < 0;

    /// <summary>The most that can fly at once.</summary>
    public int MaxCount => Burst + (int)MathF.Ceiling(Rate * (IsEndless ? Life[^1] : Math.Min(Duration, Life[^1]))) + 1;

    public Vector2 Force => new(Pull[0], Pull[1]);

    public static float Pick(float[] range) => range.Length == 1 ? range[0] : World.Chance.Range(range[0], range[^1]);

    /// <summary>The value between evenly spaced ones.</summary>
    public static float Along(float[] values, float share)
    {
        var place = Math.Clamp(share, 0, 1) * (values.Length - 1);
        var i = Math.Min((int)place, values.Length - 2);
        return i < 0 ? values[0] : values[i] + (values[i + 1] - values[i]) * (place - i);
    }
}
