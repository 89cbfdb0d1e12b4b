namespace Amberlyn.UiKit;

/// <summary>Shows a number, and appears and disappears without an animation. Nothing uses it yet.</summary>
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
