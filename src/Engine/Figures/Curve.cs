namespace Amberlyn.Engine;

/// <summary>
/// How a value moves from the previous key to this one: smoothly, at constant speed, fast at first, fast at the end, or past the key and back.
/// </summary>
internal enum Way { Smooth, Even, Snap, Fall, Over }

internal readonly record struct Key(float Time, float Value, Way Way);

/// <summary>Course of one number of a pose during a clip.</summary>
internal sealed class Curve
{
    private readonly Key[] _keys;
    private readonly float[] _slopes;

    /// <param name="channel">Index of the number in a <see cref="Pose"/>.</param>
    /// <param name="keys">Keys in order of time.</param>
    /// <param name="loop">Length of the clip if it is repeated smoothly; otherwise 0.</param>
    public Curve(int channel, IEnumerable<Key> keys, float loop)
    {
        Channel = channel;
        _keys = [.. keys];
        if (loop > 0 && _keys.Length > 1) _keys = Around(_keys, loop);
        _slopes = new float[_keys.Length];
        for (var i = 1; i < _keys.Length - 1; i++)
        {
            float before = Rise(i - 1), after = Rise(i);
            // The harmonic mean keeps the curve from shooting past a key. Where the direction changes the slope stays 0.
            if (before * after > 0) _slopes[i] = 2 * before * after / (before + after);
        }
    }

    public int Channel { get; }

    public float At(float time)
    {
        if (time <= _keys[0].Time) return _keys[0].Value;
        if (time >= _keys[^1].Time) return _keys[^1].Value;
        var i = 0;
        while (_keys[i + 1].Time <= time) i++;
        Key from = _keys[i], to = _keys[i + 1];
        float length = to.Time - from.Time, u = (time - from.Time) / length, rest = 1 - u;
        if (to.Way == Way.Smooth)
        {
            float u2 = u * u, u3 = u2 * u;
            return (2 * u3 - 3 * u2 + 1) * from.Value + (u3 - 2 * u2 + u) * _slopes[i] * length
                + (3 * u2 - 2 * u3) * to.Value + (u3 - u2) * _slopes[i + 1] * length;
        }
        var share = to.Way switch
        {
            Way.Snap => 1 - rest * rest * rest,
            Way.Fall => u * u,
            Way.Over => rest * rest * (1.7f - 2.7f * rest) + 1,
            _ => u,
        };
        return from.Value + (to.Value - from.Value) * share;
    }

    private float Rise(int i) => (_keys[i + 1].Value - _keys[i].Value) / Math.Max(_keys[i + 1].Time - _keys[i].Time, 1e-6f);

    /// <summary>Adds a key before the first and one after the last, so that a repeated clip runs smoothly from its end into its beginning.</summary>
    private static Key[] Around(Key[] keys, float loop)
    {
        var closed = keys[0].Time <= 0 && keys[^1].Time >= loop;
        Key before = keys[closed ? ^2 : ^1], after = keys[closed ? 1 : 0];
        return [before with { Time = before.Time - loop }, .. keys, after with { Time = after.Time + loop }];
    }
}
