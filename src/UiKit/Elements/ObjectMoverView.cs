namespace Amberlyn.UiKit;

/// <summary>Moves its node steadily and puts it back at intervals, for example clouds or a gleam on a button. Nothing uses it yet.</summary>
public sealed class ObjectMoverView : Component
{
    private Vector2 _startPosition;
    private float _currentTime;
    private bool _canMove;

    public Vector2 Direction { get; init; }

    public float Speed { get; init; }

    public float ResetAfterTime { get; init; }

    public float StartAfterTime { get; init; }

    public void ResetPosition() => Node.Position = _startPosition;

    protected override void OnStart()
    {
        _startPosition = Node.Position;
        if (StartAfterTime <= 0) Begin();
    }

    protected override void OnUpdate()
    {
        if (_canMove) Node.Position += Direction * World.Clock.Delta * Speed;
        else if ((_currentTime += World.Clock.Delta) >= StartAfterTime) Begin();
    }

    private void Begin()
    {
        _canMove = true;
        Node.Every(ResetAfterTime, ResetAfterTime, ResetPosition);
    }
}
