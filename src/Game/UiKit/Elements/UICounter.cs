namespace Amberlyn.UiKit;

/// <summary>An element that only appears and disappears, with a number on it. Nothing uses it yet.</summary>
public class UICounter : UIBehaviourElement
{
    private int _value;

    public Label? TextLabel { get; init; }

    public int Value
    {
        get => _value;
        set
        {
            _value = value;
            TextLabel?.SetNumber(value);
        }
    }

    public override void Show(Action? callback = null, bool force = false)
    {
        Node.Active = true;
        callback?.Invoke();
    }

    public override void Hide(Action? callback = null, bool force = false)
    {
        Node.Active = false;
        callback?.Invoke();
    }
}
