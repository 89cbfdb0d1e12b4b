namespace Amberlyn.Engine;

/// <summary>Control that the player operates. If it is not interactable, it still takes presses but ignores them.</summary>
public abstract class Widget : Component
{
    private bool _interactable = true;

    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value) return;
            _interactable = value;
            InteractableChanged?.Invoke(value);
        }
    }

    /// <summary>Raised when <see cref="Interactable"/> has changed, to update how the widget looks.</summary>
    public event Action<bool>? InteractableChanged;

    /// <summary>Whether this widget and all canvas groups above it are interactable.</summary>
    public bool Reacts
    {
        get
        {
            for (var node = Node; node is not null; node = node.Parent)
                if (node.Get<CanvasGroup>() is { Interactable: false }) return false;
            return _interactable;
        }
    }
}
