namespace Amberlyn.Level.Shop;

/// <summary>Measures one phase of a station's work after the other.</summary>
internal sealed class WorkClock
{
    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    public void Start(bool danger = false) => Progress = 0;

    /// <summary>True when the phase is over; one without length is over at once.</summary>
    public bool Advance(float length)
    {
        Progress = length > 0 ? Math.Clamp(Progress + World.Clock.Delta / length, 0, 1) : 1;
        return Progress >= 1;
    }

    public void Reset() => Progress = 0;

    public void End() { }
}
