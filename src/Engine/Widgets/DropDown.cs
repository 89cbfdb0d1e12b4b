namespace Amberlyn.Engine;

/// <summary>Lets the player choose one of several options. Their list is shown by the code that subscribes to <see cref="Opened"/>.</summary>
public sealed class DropDown : Widget, IClickHandler
{
    private IReadOnlyList<string> _options = [];
    private int _index;
    private bool _isOpen;

    public event Action<int>? Changed;

    /// <summary>Raised with true when the list opens and with false when it closes.</summary>
    public event Action<bool>? Opened;

    /// <summary>Raised when the text to show may have changed: another option was chosen, or there are other options.</summary>
    public event Action? Shown;

    /// <summary>Texts of all options. New ones keep the chosen index if it still exists.</summary>
    public IReadOnlyList<string> Options
    {
        get => _options;
        set
        {
            IsOpen = false;
            _options = value;
            Index = _index;
            Shown?.Invoke();
        }
    }

    public int Index
    {
        get => _index;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, _options.Count - 1));
            if (_index == value) return;
            _index = value;
            Shown?.Invoke();
            Changed?.Invoke(value);
        }
    }

    public string Text => _index < _options.Count ? _options[_index] : "";

    public bool IsOpen
    {
        get => _isOpen;
        set
        {
            if (_isOpen == value) return;
            _isOpen = value;
            Opened?.Invoke(value);
        }
    }

    public void OnClick(PointerEvent pointer) => IsOpen = !IsOpen && Reacts;

    protected internal override void OnDisable() => IsOpen = false;
}
