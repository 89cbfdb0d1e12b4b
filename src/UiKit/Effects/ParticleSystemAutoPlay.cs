namespace Amberlyn.UiKit;

/// <summary>Plays the particles on the same node after a delay, then at regular intervals. Nothing uses it yet.</summary>
public sealed class ParticleSystemAutoPlay : Component
{
    private float _timer;

    public float Delay { get; init; }

    /// <summary>Seconds between two starts; 0 plays the particles only once.</summary>
    public float RepeatTime { get; init; } = 1;

    /// <summary>Whether the first start is delayed by a random part of the interval, so that several effects do not play in step.</summary>
    public bool PrewarmTimer { get; init; } = true;

    public bool PlayWithChildren { get; init; }

    public bool UnscaledTime { get; init; }

    protected override void OnEnable()
    {
        if (PrewarmTimer) _timer = World.Chance.Range(0, RepeatTime);
        _timer += Delay;
    }

    protected override void OnUpdate()
    {
        _timer -= UnscaledTime ? World.Clock.RealDelta : World.Clock.Delta;
        if (_timer > 0) return;
        _timer = RepeatTime;
        Get<Particles>()!.Play(PlayWithChildren);
        if (RepeatTime <= 0) Enabled = false;
    }
}
