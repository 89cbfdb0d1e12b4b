namespace Amberlyn.Level.Effects;

/// <summary>Throws confetti whenever its node becomes active, and on request. Nothing uses it yet.</summary>
public sealed class Confetti : Component
{
    private readonly Particles _particles = new("Confetti");

    public void RunConfetti() => _particles.Play();

    protected override void OnWake() => Node.With(_particles);
}
