namespace Amberlyn.UiKit;

/// <summary>Lets a window's main button grow and shrink slowly while the player presses nothing.</summary>
public sealed class Breathing : Component
{
    private const float Delay = 4, Period = 1.2f, Growth = 0.04f;

    private float _idleTime;

    protected override void OnEnable() => _idleTime = 0;

    protected override void OnUpdate()
    {
        _idleTime = World.Input.IsDown || Get<Button>() is { Interactable: false } ? 0 : _idleTime + World.Clock.RealDelta;
        var time = Math.Max(0, _idleTime - Delay);
        Node.Scale = new Vector2(1 + Growth * (1 - MathF.Cos(time / Period * MathF.Tau)) / 2);
    }
}
