namespace Amberlyn.Engine;

/// <summary>Switch that a click turns on or off.</summary>
public class Toggle : Widget, IClickHandler
{
    private bool _value;
    private ToggleGroup? _group;

    public event Action<bool>? Changed;

    /// <summary>Raised on every change, including those by <see cref="SetSilently"/>, to update how the switch looks.</summary>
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

    /// <summary>Sets the value without raising <see cref="Changed"/>, for example to show a saved setting.</summary>
    public void SetSilently(bool value) => Set(value, silently: true);

    /// <summary>
    /// Switches the toggle; the second half of a double click does not switch it back. In a group a click can only turn it on, so that one toggle of the
    /// group stays on.
    /// </summary>
    public void OnClick(PointerEvent pointer)
    {
        if (Reacts && !World.Input.IsDoubleClick) Value = _group is not null || !Value;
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

/// <summary>Group of toggles of which at most one is on.</summary>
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
