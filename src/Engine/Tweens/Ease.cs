namespace Amberlyn.Engine;

/// <summary>Maps the share of time that has passed (0 to 1) to the share of the way.</summary>
public delegate float Ease(float share);

/// <summary>The usual ways to begin and to arrive.</summary>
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
