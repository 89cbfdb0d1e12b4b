namespace Amberlyn.CityMap.Scenery;

/// <summary>Lets a dragged scene glide on for a while.</summary>
internal sealed class Inertia
{
    /// <summary>Share of the speed that is left after a second.</summary>
    private const float Deceleration = 0.01f;

    private float _velocity;

    /// <summary>Speed of the glide, in units or degrees per second, depending on what is scrolled.</summary>
    public float Speed => Math.Abs(_velocity);

    public void Stop() => _velocity = 0;

    /// <summary>Starts a glide over about this distance.</summary>
    public void Push(float way) => _velocity -= way * MathF.Log(Deceleration);

    /// <summary>Returns how far the scene glides in this frame; must be called once per frame.</summary>
    /// <param name="dragged">Distance that the player has dragged the scene since the last frame; null while the player does not hold it.</param>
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
