using System.Numerics;

namespace Amberlyn.Engine;

/// <summary>The one source of chance; the same seed gives the same game.</summary>
public sealed class Chance
{
    private Random _random = null!;

    public Chance(int seed) => Restart(seed);

    /// <summary>0 to 1, both included.</summary>
    public float Value => _random.Next(0, 1 << 24) / (float)((1 << 24) - 1);

    /// <summary>Both ends included.</summary>
    public float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>The upper end excluded; an empty range gives <paramref name="min"/>.</summary>
    public int Range(int min, int max) => max <= min ? min : _random.Next(min, max);

    public Vector2 InUnitCircle
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
            return new Vector2(cos, sin) * MathF.Sqrt(Value);
        }
    }

    /// <summary>From here on everything happens as it does after this seed.</summary>
#pragma warning disable RS0030 // the one place that makes it
    public void Restart(int seed) => _random = new Random(seed);
#pragma warning restore RS0030

    public T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];
}
