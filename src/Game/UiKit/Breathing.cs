namespace Amberlyn.UiKit;

/// <summary>Lets a window's main button grow and shrink slowly while the player presses nothing.</summary>
public sealed class Breathing : Component
{
    private const float Patience = 4, Breath = 1.2f, Growth = 0.04f;

    private float _still;

    protected override void OnEnable() => _still = 0;

    protected override void OnUpdate()
    {
        _still = World.Input.IsDown || Get<Button>() is { Interactable: false } ? 0 : _still + World.Clock.RealDelta;
        var time = Math.Max(0, _still - Patience);
        Node.Scale = new Vector2(1 + Growth * (1 - MathF.Cos(time / Breath * MathF.Tau)) / 2);
    }
}
