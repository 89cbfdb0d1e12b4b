namespace Amberlyn.UiKit;

/// <summary>Reports in which direction the player swipes.</summary>
public sealed class SwipeManager : Component
{
    private Vector2 _firstTapPosition;

    public enum SwipeDirection { Up, Right, Down, Left, None }

    /// <summary>
    /// Raised at each release of the pointer, with the direction and the positions of press and release in window pixels. Both positions are 0 if
    /// there is no direction.
    /// </summary>
    public event Action<SwipeDirection, Vector2, Vector2>? OnSwipeCompleted;

    public bool IsActive { get; set; } = true;

    /// <summary>Returns the direction of a movement, y upwards; None if it is 0 or diagonal.</summary>
    public static SwipeDirection Classify(Vector2 way)
    {
        if (way != Vector2.Zero) way = Vector2.Normalize(way);
        return way switch
        {
            { X: > -0.5f and < 0.5f, Y: > 0 } => SwipeDirection.Up,
            { X: > -0.5f and < 0.5f, Y: < 0 } => SwipeDirection.Down,
            { X: < 0, Y: > -0.5f and < 0.5f } => SwipeDirection.Left,
            { X: > 0, Y: > -0.5f and < 0.5f } => SwipeDirection.Right,
            _ => SwipeDirection.None,
        };
    }

    protected override void OnUpdate()
    {
        if (!IsActive) return;
        var input = World.Input;
        if (input.WentDown) _firstTapPosition = input.Position;
        if (!input.WentUp) return;
        var way = input.Position - _firstTapPosition;
        var direction = Classify(way with { Y = -way.Y });
        if (direction == SwipeDirection.None) OnSwipeCompleted?.Invoke(direction, default, default);
        else OnSwipeCompleted?.Invoke(direction, _firstTapPosition, input.Position);
    }
}
