namespace Amberlyn.Startup;

/// <summary>A short welcome: a figure that moves, and the words that its animation asks for.</summary>
public sealed class IntroView : Component
{
    private const int PrefixLength = 10;
    private const string Terms = "NARRATIVE/33_55_";

    private Playing? _trackEntry;

    public required Figure Skeleton { get; init; }

    public required string AnimationName { get; init; }

    public required Label DialogText { get; init; }

    /// <summary>What the text stands on; it comes with the first words.</summary>
    public required Node Letter { get; init; }

    public required Node SkipButton { get; init; }

    public float SkipButtonTime { get; init; } = 1;

    public bool IsSkipped { get; private set; }

    public bool IsComplete => IsSkipped || _trackEntry?.IsComplete == true;

    /// <summary>Ends with the intro.</summary>
    public async Task Play()
    {
        while (!IsComplete) await Wait.Frame();
    }

    public void SkipExecute() => IsSkipped = true;

    protected override void OnStart()
    {
        MessageRouter.Publish(new StartPlaylistMessage(Consts.Playlists.Intro));
        Skeleton.Event += OnAnimationEvent;
        _trackEntry = Skeleton.Play(AnimationName);
        SkipButton.Active = false;
        Node.After(SkipButtonTime, ShowSkipButton);
    }

    private void ShowSkipButton()
    {
        SkipButton.Active = true;
        SkipButton.Scale = Vector2.Zero;
        SkipButton.ScaleTo(1, 1).Ease(Eases.BackOut);
    }

    private void OnAnimationEvent(string name, string text)
    {
        if (name != "ShowText") return;
        Tweens.Kill(this);
        Letter.Scale = new Vector2(Letter.Active ? 0.94f : 0);
        Letter.Active = true;
        Letter.ScaleTo(1, 0.33f).Ease(Eases.BackOut).Real().Key(this);
        if (World.Terms.Translate(Terms + text[PrefixLength..]) is { } translation)
        {
            DialogText.TypeText(translation, translation.Length / 50).Real().Key(this);
        }
        else
        {
            DialogText.Text = $"NOT_FOUND: {text}";
        }
    }
}
