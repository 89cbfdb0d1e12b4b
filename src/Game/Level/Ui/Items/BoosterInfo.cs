using Amberlyn.Level.Boosters;

namespace Amberlyn.Level.Ui;

/// <summary>Explains a window's boosters in a bubble over it, which grows from the button that opens it. Any press closes it.</summary>
public sealed class BoosterInfo : View
{
    private const float Duration = 0.25f, Gap = 0.12f;

    private readonly Ui<Button> _closeButton = Pressable(0, 0).Stretch().Hidden();
    private bool _boosterInfoActive, _isToLeft;

    public UIBoostersInfoPanel Panel { get; } = UIBoostersInfoPanel.Create();

    public Ui<Button> Button { get; } = RoundButton("info", 56);

    /// <summary>Covers the screen; the button stands wherever the window has room for it.</summary>
    /// <param name="toLeft">The bubble lies to the left of its button.</param>
    public static BoosterInfo Create(bool toLeft = false)
    {
        var info = new BoosterInfo();
        info._isToLeft = toLeft;
        info.Button.Clicked(info.OpenBoosterInfoClickedExecute);
        info._closeButton.Clicked(info.OpenBoosterInfoClickedExecute).With(new Picture { Tint = Styles.Shade.Fade(0.35f) });
        return new UiNode("booster info").Add(info._closeButton, ((UiNode)info.Panel.Node).Hidden()).Stretch().As(info);
    }

    public void OpenBoosterInfoClickedExecute()
    {
        var bubble = Panel.Node;
        _boosterInfoActive = !_boosterInfoActive;
        _closeButton.Active = _boosterInfoActive;
        Tweens.Kill(this);
        if (!_boosterInfoActive)
        {
            bubble.ScaleTo(0, Duration).Ease(Eases.BackIn).Real().Key(this).OnComplete(() => bubble.Active = false);
            return;
        }
        bubble.Active = true;
        Place((UiNode)bubble);
        bubble.Scale = Vector2.Zero;
        bubble.ScaleTo(1, Duration).Ease(Eases.BackOut).Real().Key(this);
    }

    /// <summary>Above its button, or below where the screen ends.</summary>
    private void Place(UiNode bubble)
    {
        Layout.Rebuild(bubble);
        var isBelow = Node.ToLocal(Button.WorldPosition).Y + bubble.Size.Y * (1 + Gap) > ((UiNode)Node).Box.Max.Y;
        var speech = bubble.Children[0];
        // Half a turn has changed the side too.
        (speech.Rotation, speech.Flipped) = (isBelow ? 180 : 0, _isToLeft != isBelow);
        bubble.Pivot = new Vector2(_isToLeft ? 0.94f : 0.06f, isBelow ? 1 + Gap : -Gap);
        bubble.WorldPosition = Button.WorldPosition;
    }

    protected override void OnDisable()
    {
        Tweens.Kill(this);
        Panel.Node.Active = _closeButton.Active = _boosterInfoActive = false;
    }
}
