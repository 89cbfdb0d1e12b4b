namespace Amberlyn.Level.Effects;

/// <summary>A burst of confetti as soon as it is shown, and again when it is asked for.</summary>
public sealed class Confetti : Component
{
    private readonly Particles _particles = new("Confetti");

    public void RunConfetti() => _particles.Play();

    protected override void OnWake() => Node.With(_particles);
}
