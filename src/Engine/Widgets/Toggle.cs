namespace Amberlyn.Engine;

/// <summary>A switch. Setting an equal value tells nobody.</summary>
public class Toggle : Widget, IClickHandler
{
    private bool _value;
    private ToggleGroup? _group;

    public event Action<bool>? Changed;

    /// <summary>For the look alone: every change, also a silent one.</summary>
    public event Action<bool>? Shown;

    public bool Value
    {
        get => _value;
        set => Set(value, silently: false);
    }

    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Members.Remove(this);
            _group = value;
            _group?.Members.Add(this);
            if (_value) _group?.Chosen(this, silently: false);
        }
    }

    /// <summary>For showing what is stored: no event, no sound.</summary>
    public void SetSilently(bool value) => Set(value, silently: true);

    /// <summary>In a group the chosen one stays chosen.</summary>
    public void OnClick(PointerEvent pointer)
    {
        if (Reacts) Value = _group is not null || !Value;
    }

    internal void Set(bool value, bool silently)
    {
        if (_value == value) return;
        _value = value;
        if (value) _group?.Chosen(this, silently);
        Shown?.Invoke(value);
        if (!silently) Changed?.Invoke(value);
    }
}

/// <summary>At most one member is on.</summary>
public sealed class ToggleGroup
{
    internal List<Toggle> Members { get; } = [];

    internal void Chosen(Toggle chosen, bool silently)
    {
        Members.RemoveAll(static member => !member.IsAlive);
        foreach (var member in Members.ToArray())
            if (member != chosen) member.Set(false, silently);
    }
}
