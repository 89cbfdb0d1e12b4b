namespace Amberlyn.Engine;

/// <summary>Shows a value between minimum and maximum as a bar. The player can only change it if <see cref="Widget.Interactable"/> is true.</summary>
public class Slider : Widget, IPressHandler, IDragHandler
{
    private float _value, _min, _max = 1;

    public Slider() => Interactable = false;

    public event Action<float>? Changed;

    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Value = _value;
        }
    }

    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            Value = _value;
        }
    }

    /// <summary>Node that shows the value: it grows from the left end of its parent.</summary>
    public UiNode? Fill { get; init; }

    /// <summary>Minimum width of <see cref="Fill"/> in design pixels, so that round ends keep their shape.</summary>
    public float MinFill { get; init; }

    public float Value
    {
        get => _value;
        set
        {
            var before = _value;
            _value = Math.Clamp(value, Min, Math.Max(Min, Max));
            ShowFill();
            if (_value != before) Changed?.Invoke(_value);
        }
    }

    /// <summary>Sets value and maximum without raising <see cref="Changed"/>, for example to show a saved setting.</summary>
    public void SetSilently(float value, float max)
    {
        _max = max;
        _value = Math.Clamp(value, Min, Math.Max(Min, max));
        ShowFill();
    }

    /// <summary>Value as a share of the range, from 0 to 1; 0 if minimum and maximum are equal.</summary>
    public float Share
    {
        get => Max <= Min ? 0 : (_value - Min) / (Max - Min);
        set => Value = Min + (Max - Min) * value;
    }

    public void OnPress(PointerEvent pointer) => Follow(pointer);

    public void OnDragBegin(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    public void OnDragEnd(PointerEvent pointer) { }

    protected internal override void OnEnable() => ShowFill();

    private void ShowFill()
    {
        if (Fill?.Parent is not UiNode track) return;
        Fill.Active = Share > 0;
        Fill.Pivot = Fill.Pivot with { X = 0 };
        Fill.AnchorMax = Fill.AnchorMax with { X = Share };
        Fill.SizeDelta = Fill.SizeDelta with { X = Math.Max(0, MinFill - Share * track.Size.X) };
    }

    private void Follow(PointerEvent pointer)
    {
        var box = ((UiNode)Node).Box;
        if (Reacts && box.Size.X > 0) Share = Math.Clamp((Node.ToLocal(pointer.WorldPosition).X - box.Min.X) / box.Size.X, 0, 1);
    }
}
