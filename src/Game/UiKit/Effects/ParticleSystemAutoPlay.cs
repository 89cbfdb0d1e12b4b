namespace Amberlyn.UiKit;

/// <summary>Plays the particles on the same node after a delay, then again and again. Nothing uses it yet.</summary>
public sealed class ParticleSystemAutoPlay : Component
{
    private float _timer;

    public float Delay { get; init; }

    /// <summary>Seconds from one play to the next; 0 plays once.</summary>
    public float RepeatTime { get; init; } = 1;

    /// <summary>Begins somewhere between two plays, so that many of a kind do not play in step.</summary>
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
