namespace Amberlyn.Level.Effects;

/// <summary>
/// Shows that a booster brings extra coins. A glow at the icon of the level's target always pulses; a mark pulses when an order is served.
/// </summary>
public sealed class BoosterExtraCoins(Node mark) : Component
{
    private const float Large = 1.25f, BreathTime = 1, JumpTime = 0.25f;

    private readonly object _haloTweenTarget = new(), _markTweenTarget = new();
    private readonly Subscriptions _subscriptions = new();

    protected override void OnEnable()
    {
        Node.Scale = mark.Scale = Vector2.One;
        Node.ScaleTo(Large, BreathTime).Loops(-1, LoopKind.BackAndForth).Key(_haloTweenTarget);
        _subscriptions.Hear<CharacterUsedOrderMessage>(_ =>
        {
            if (!Tweens.IsTweening(_markTweenTarget)) mark.ScaleTo(Large, JumpTime).Loops(6, LoopKind.BackAndForth).Key(_markTweenTarget);
        });
    }

    protected override void OnDisable()
    {
        Tweens.Kill(_haloTweenTarget);
        Tweens.Kill(_markTweenTarget);
        _subscriptions.Clear();
    }
}
