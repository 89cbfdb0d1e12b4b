namespace Amberlyn.Engine;

/// <summary>Returns how far a tween has got (0 is its start, 1 its end) from the share of its time that has passed (0 to 1).</summary>
public delegate float Ease(float share);

/// <summary>Common easing functions. Those named "In" shape the start of a movement, those named "Out" its end.</summary>
public static class Eases
{
    private const float Overshoot = 1.70158f;

    public static float Linear(float t) => t;

    public static float QuadOut(float t) => t * (2 - t);

    public static float CubicOut(float t) => 1 - MathF.Pow(1 - t, 3);

    public static float BackIn(float t) => t * t * ((Overshoot + 1) * t - Overshoot);

    public static float BackOut(float t) => 1 - BackIn(1 - t);

    public static float CircIn(float t) => 1 - MathF.Sqrt(1 - t * t);

    public static float ElasticOut(float t) =>
        t is 0 or 1 ? t : MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3) + 1;
}
