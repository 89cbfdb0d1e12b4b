namespace Amberlyn.Level.Effects;

/// <summary>Throws confetti when it is first shown, and again on request. Nothing uses it yet.</summary>
public sealed class Confetti : Component
{
    private readonly Particles _particles = new("Confetti");

    public void RunConfetti() => _particles.Play();

    protected override void OnWake() => Node.With(_particles);
}
