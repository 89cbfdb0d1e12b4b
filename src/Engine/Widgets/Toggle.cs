namespace Amberlyn.Engine;

/// <summary>A switch. Setting an equal value tells nobody.</summary>
public class Toggle : Component, IClickHandler
{
    private bool _isOn;
    private ToggleGroup? _group;

    public bool Interactable { get; set; } = true;

    public event Action<bool>? Changed;

    public bool Value
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            if (value) _group?.Chosen(this);
            Changed?.Invoke(value);
        }
    }

    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Members.Remove(this);
            _group = value;
            _group?.Members.Add(this);
        }
    }

    /// <summary>For showing what is stored: no event, no sound.</summary>
    public void SetSilently(bool value) => _isOn = value;

    public void OnClick(PointerEvent pointer)
    {
        if (Interactable) Value = !Value;
    }
}

/// <summary>At most one member is on.</summary>
public sealed class ToggleGroup
{
    internal List<Toggle> Members { get; } = [];

    internal void Chosen(Toggle chosen)
    {
        foreach (var member in Members.ToArray())
            if (member != chosen) member.Value = false;
    }
}
