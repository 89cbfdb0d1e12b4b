namespace Amberlyn.UiKit;

/// <summary>Shows one node while a toggle is on, another one while it is off.</summary>
public sealed class ToggleCheckmark : Component
{
    private Toggle? _shown;

    /// <summary>Toggle to follow; if null, the one on the same node.</summary>
    public Toggle? Toggle { get; init; }

    public Node? CheckmarkOn { get; init; }

    public Node? CheckmarkOff { get; init; }

    public void UpdateValue()
    {
        if (_shown is null) return;
        CheckmarkOn?.Active = _shown.Value;
        CheckmarkOff?.Active = !_shown.Value;
    }

    protected override void OnEnable()
    {
        _shown = Toggle ?? Get<Toggle>();
        if (_shown is not null) _shown.Shown += Follow;
        UpdateValue();
    }

    protected override void OnDisable()
    {
        if (_shown is not null) _shown.Shown -= Follow;
    }

    private void Follow(bool on) => UpdateValue();
}
