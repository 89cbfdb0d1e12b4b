namespace Amberlyn.Level.Ui;

/// <summary>
/// Shows a reward for players who have reset their progress, and the button that takes it. Nothing uses it yet: the step of a lesson that shows it
/// never begins.
/// </summary>
public sealed class UIRewardAfterReset : UIBehaviourElement
{
    private const float Delay = 0.33f, Duration = 1;

    private readonly UiNode _coins = Icon("CoinsLargeCity_1", 320).At(0.5f, 0.5f, 0, -90);
    private readonly Ui<Button> _button = GreenButton(ScriptTerms.TAKE, 380, 116).At(0.5f, 0.5f, 0, 170);

    public event Action? ClaimButtonClicked;

    public void Play()
    {
        (_coins.Active, _button.Active) = (true, false);
        _coins.Scale = Vector2.Zero;
        Node.Sequence().Interval(Delay).Append(_coins.ScaleTo(1, Duration).Ease(Eases.BackOut)).Key(this).OnComplete(() =>
        {
            _button.Active = true;
            _button.Scale = Vector2.Zero;
            _button.ScaleTo(1, Duration).Ease(Eases.BackOut).Key(this);
        });
    }

    public void ClaimButtonClickedExecute() => ClaimButtonClicked?.Invoke();

    // This object is reused: remove the handler, because the next user adds another one.
    protected override void OnDisable() => ClaimButtonClicked = null;

    [Template(UIElementsBehaviour.Folder + nameof(UIRewardAfterReset))]
    private static UiNode Create()
    {
        var reward = new UIRewardAfterReset();
        reward._button.Clicked(reward.ClaimButtonClickedExecute);
        return new UiNode().With(reward).Add(reward._coins.Hidden(), reward._button.Hidden());
    }
}
