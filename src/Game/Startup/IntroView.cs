namespace Amberlyn.Startup;

/// <summary>Plays the intro: an animated figure, and texts that the animation triggers.</summary>
public sealed class IntroView(Figure skeleton) : View
{
    private const int PrefixLength = 10;
    private const string Clip = "Intro", Terms = "NARRATIVE/33_55_";

    private Playing? _trackEntry;

    // With this size, the lines of the text are as far apart as those on the paper.
    public Label DialogText { get; } = Text("", Styles.Head with { Size = 44 }, wrap: 564, align: TextAlign.Left).At(0, 0, 60, 148);

    /// <summary>Letter paper behind the text; appears with the first text.</summary>
    public Node Letter { get; } = Image("Art/Loading/letter", 760, 480).Place(60, 40, 760, 480, Pin.Centre).Hidden();

    public Ui<Button> SkipButton { get; } = HoneyButton(ScriptTerms.CAPTIONS.SKIP, 260, 84).At(1, 1, -40, -70);

    public float SkipButtonTime { get; init; } = 1;

    public bool IsSkipped { get; private set; }

    public bool IsComplete => IsSkipped || _trackEntry?.IsComplete == true;

    /// <summary>Returns when the intro has ended or has been skipped.</summary>
    public async Task Play()
    {
        while (!IsComplete) await Wait.Frame();
    }

    public void SkipExecute() => IsSkipped = true;

    protected override void OnStart()
    {
        MessageRouter.Publish(new StartPlaylistMessage(Consts.Playlists.Intro));
        skeleton.Event += OnAnimationEvent;
        _trackEntry = skeleton.Play(Clip);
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

    internal static IntroView Create(Figure heroine)
    {
        var view = new IntroView(heroine);
        view.Letter.Rotation = 2;
        return new UiNode("Intro").Stretch().Add(view.Letter.Add(view.DialogText), view.SkipButton.Clicked(view.SkipExecute)).As(view);
    }
}
