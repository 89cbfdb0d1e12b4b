namespace Amberlyn.UiKit;

/// <summary>Moves a repeating picture steadily through its rectangle.</summary>
public sealed class RawImageUVScroller : Component
{
    public required Picture Image { get; init; }

    /// <summary>Speed in picture sizes per second.</summary>
    public Vector2 Speed { get; init; } = Vector2.UnitX;

    public bool UnscaledTime { get; init; } = true;

    protected override void OnUpdate() => Image.Offset += Speed * (UnscaledTime ? World.Clock.RealDelta : World.Clock.Delta);
}
