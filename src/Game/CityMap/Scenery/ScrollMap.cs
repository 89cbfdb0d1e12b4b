namespace Amberlyn.CityMap.Scenery;

/// <summary>Moves a wide scene sideways: by drag and wheel, gliding on for a while, or by itself to a place that is to be seen.</summary>
public sealed class ScrollMap : Component, IDragHandler, IWheelHandler
{
    /// <summary>What is left of the speed after a second.</summary>
    private const float Deceleration = 0.01f;

    /// <summary>Units that the map glides on for a notch of the wheel.</summary>
    private const float WheelStep = 1.6f;

    private float _velocity, _lastPosX, _glideSpeed;
    private double _glideEnd;
    private bool _isDragging;

    /// <summary>How far each step went.</summary>
    public event Action<float>? OnScrollMap;

    /// <summary>Everything that moves.</summary>
    public required Node ScrollPivot { get; init; }

    /// <summary>Catches what hits nothing else.</summary>
    public BoxCollider Collider { get; } = new();

    /// <summary>The place in the scene that stands in the middle of the view.</summary>
    public float PosX
    {
        get;
        set
        {
            var step = Math.Clamp(value, MinPosX, MaxPosX) - field;
            field += step;
            ScrollPivot.Position = ScrollPivot.Position with { X = -field };
            OnScrollMap?.Invoke(step);
        }
    }

    public float MinPosX { get; set; }

    public float MaxPosX { get; set => field = Math.Max(MinPosX, value); } = 100;

    public bool CanManualScroll { get; set; } = true;

    /// <summary>Brings a place of the world to the middle; without a time, at once.</summary>
    public void Center(Vector2 position, float time)
    {
        var x = GetPosXByPosition(position);
        _velocity = 0;
        _glideEnd = World.Clock.Time + time;
        if (time > 0) _glideSpeed = (Math.Clamp(x, MinPosX, MaxPosX) - PosX) / time;
        else PosX = x;
    }

    public float GetPosXByPosition(Vector2 position) => ScrollPivot.ToLocal(position).X;

    public void SetMinPosition(Vector2 position) => MinPosX = GetPosXByPosition(position);

    public void SetMaxPosition(Vector2 position) => MaxPosX = GetPosXByPosition(position);

    public void OnDragBegin(PointerEvent pointer)
    {
        if (!CanManualScroll) return;
        _isDragging = true;
        Stop();
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!_isDragging || !CanManualScroll) return;
        var before = World.Screen.ToWorld(pointer.Position - pointer.Moved);
        PosX -= Node.ToLocal(pointer.WorldPosition).X - Node.ToLocal(before).X;
    }

    public void OnDragEnd(PointerEvent pointer) => _isDragging = false;

    public void OnWheel(PointerEvent pointer)
    {
        if (!CanManualScroll) return;
        _glideEnd = 0;
        _velocity += pointer.Wheel * WheelStep * MathF.Log(Deceleration);
    }

    protected override void OnWake() => Node.Components.Add(Collider);

    protected override void OnEnable()
    {
        World.Screen.Resized += FitCollider;
        FitCollider();
        _velocity = 0;
        _lastPosX = PosX;
    }

    protected override void OnDisable()
    {
        World.Screen.Resized -= FitCollider;
        _isDragging = false;
    }

    protected override void OnUpdate()
    {
        var time = World.Clock.Delta;
        if (time <= 0) return;
        var glide = (float)Math.Min(time, _glideEnd - (World.Clock.Time - time));
        if (glide > 0) PosX += _glideSpeed * glide;
        else if (_isDragging) _velocity = float.Lerp(_velocity, (PosX - _lastPosX) / time, Math.Min(1, time * 10));
        else if (_velocity != 0)
        {
            _velocity *= MathF.Pow(Deceleration, time);
            if (Math.Abs(_velocity) < 1) _velocity = 0;
            else PosX += _velocity * time;
        }
        _lastPosX = PosX;
    }

    private void Stop()
    {
        _velocity = 0;
        _glideEnd = 0;
    }

    private void FitCollider() => Collider.Size = World.Screen.WorldBox.Size;
}
