namespace Amberlyn.Engine;

/// <summary>Something that the player operates. Switched off, it still takes its presses but does nothing with them.</summary>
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

    /// <summary>For its look.</summary>
    public event Action<bool>? InteractableChanged;

    /// <summary>Itself and all groups around it allow it.</summary>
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
