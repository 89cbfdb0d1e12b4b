namespace Amberlyn.Engine;

/// <summary>One of several options, picked from a list that a click opens. The look shows the list when it hears <see cref="Opened"/>.</summary>
public sealed class DropDown : Widget, IClickHandler
{
    private IReadOnlyList<string> _options = [];
    private int _index;
    private bool _isOpen;

    public event Action<int>? Changed;

    /// <summary>Whether the list is to be seen.</summary>
    public event Action<bool>? Opened;

    /// <summary>For the look: another option or other options.</summary>
    public event Action? Shown;

    /// <summary>Keeps the index as far as there are so many.</summary>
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
