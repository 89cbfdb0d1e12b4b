using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>Source of all random numbers. The same seed gives the same game.</summary>
public sealed class Chance
{
    private Random _random = null!;

    public Chance(int seed) => Restart(seed);

    /// <summary>Random number from 0 to 1, both included.</summary>
    public float Value => _random.Next(0, 1 << 24) / (float)((1 << 24) - 1);

    /// <summary>Returns a random number from <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>
    /// Returns a random whole number from <paramref name="min"/> up to, but not including, <paramref name="max"/>. An empty range gives
    /// <paramref name="min"/>.
    /// </summary>
    public int Range(int min, int max) => max <= min ? min : _random.Next(min, max);

    public Vector2 InUnitCircle
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
            return new Vector2(cos, sin) * MathF.Sqrt(Value);
        }
    }

    /// <summary>Starts a new sequence of random numbers, which depends on the seed alone.</summary>
    public void Restart(int seed) => _random = new Random(seed);

    public T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];
}
