namespace Amberlyn.CityMap.Scenery;

/// <summary>Turns a round scene when the player drags it. Nothing uses it yet.</summary>
public sealed class ScrollCircleMap : Component, IPressHandler, IDragHandler
{
    /// <summary>Degrees by which the scene turns for each window pixel of a drag.</summary>
    private const float ScrollSensitivity = 0.05f;

    private readonly Inertia _inertia = new();
    private bool _isDragging, _isCentering;
    private float _lastAngle;

    /// <summary>Raised when the place given to <see cref="Center"/> has been reached.</summary>
    public event Action? CenteringEnded;

    public required Node ScrollPivot { get; init; }

    /// <summary>Background. It turns less than the scene, so that it seems farther away.</summary>
    public required Node MapParallax { get; init; }

    public BoxCollider Collider { get; } = new();

    /// <summary>Rotation of the scene in degrees: brought into the range from -90 to 270, then limited by MinAngle and MaxAngle.</summary>
    public float Angle { get; set => field = Math.Clamp(Wrap(value), MinAngle, MaxAngle); }

    public float MinAngle { get; set; }

    public float MaxAngle { get; set => field = Math.Max(MinAngle, value); } = 360;

    /// <summary>Angle in the previous frame minus the present one, in degrees.</summary>
    public float Delta { get; private set; }

    public void Center(Vector2 position)
    {
        Angle = GetAngleForPosition(position);
        _isCentering = true;
    }

    /// <summary>Returns the rotation of the scene that brings a point of the world to the top.</summary>
    public float GetAngleForPosition(Vector2 position)
    {
        var way = position - ScrollPivot.WorldPosition;
        return MathF.Atan2(way.X, way.Y) * 180 / MathF.PI;
    }

    public void SetMinAngle(Vector2 position) => MinAngle = GetAngleForPosition(position);

    public void SetMaxAngle(Vector2 position) => MaxAngle = GetAngleForPosition(position);

    public void OnPress(PointerEvent pointer) => _inertia.Stop();

    public void OnDragBegin(PointerEvent pointer) => _isDragging = true;

    public void OnDrag(PointerEvent pointer) => Angle -= pointer.Moved.X * ScrollSensitivity;

    public void OnDragEnd(PointerEvent pointer) => _isDragging = false;

    protected override void OnWake()
    {
        Collider.Size = World.Screen.WorldBox.Size;
        Node.With(Collider);
    }

    protected override void OnEnable() => _inertia.Stop();

    protected override void OnLateUpdate()
    {
        MapParallax.Rotation = Angle / 180 * 10 - 5;
        ScrollPivot.Rotation = Angle;
        if (_inertia.Step(_isDragging ? Angle - _lastAngle : null) is not 0 and var way) Angle += way;
        Delta = _lastAngle - Angle;
        _lastAngle = Angle;
        if (!_isCentering || Math.Abs(Delta) > 0.001f) return;
        _isCentering = false;
        CenteringEnded?.Invoke();
    }

    private static float Wrap(float degrees) => degrees - 360 * MathF.Floor((degrees + 90) / 360);
}
