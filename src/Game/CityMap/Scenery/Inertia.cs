namespace Amberlyn.CityMap.Scenery;

/// <summary>Lets what was dragged glide on for a while.</summary>
internal sealed class Inertia
{
    /// <summary>What is left of the speed after a second.</summary>
    private const float Deceleration = 0.01f;

    private float _velocity;

    /// <summary>Units a second, in whatever is scrolled.</summary>
    public float Speed => Math.Abs(_velocity);

    public void Stop() => _velocity = 0;

    /// <summary>As if a hand had let go of it: it will glide about this far.</summary>
    public void Push(float way) => _velocity -= way * MathF.Log(Deceleration);

    /// <summary>Once a frame.</summary>
    /// <param name="dragged">How far a hand has moved it since the last frame; none while nobody holds it.</param>
    /// <returns>How far it glides by itself.</returns>
    public float Step(float? dragged)
    {
        var time = World.Clock.Delta;
        if (time <= 0) return 0;
        if (dragged is { } way)
        {
            _velocity = float.Lerp(_velocity, way / time, Math.Min(1, time * 10));
            return 0;
        }
        _velocity *= MathF.Pow(Deceleration, time);
        if (Math.Abs(_velocity) < 1) _velocity = 0;
        return _velocity * time;
    }
}
