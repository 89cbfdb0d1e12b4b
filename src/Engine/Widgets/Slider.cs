namespace Amberlyn.Engine;

/// <summary>A value between two ends, shown as a bar; the player can move it when <see cref="Interactable"/>.</summary>
public class Slider : Component
{
    private float _value;

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    public bool Interactable { get; set; }

    public event Action<float>? Changed;

    public float Value
    {
        get => _value;
        set
        {
            var clamped = Math.Clamp(value, Min, Math.Max(Min, Max));
            if (_value == clamped) return;
            _value = clamped;
            Changed?.Invoke(clamped);
        }
    }

    /// <summary>0 to 1; a slider whose ends are equal answers 0.</summary>
    public float Share
    {
        get => Max <= Min ? 0 : (_value - Min) / (Max - Min);
        set => Value = Min + (Max - Min) * value;
    }
}
