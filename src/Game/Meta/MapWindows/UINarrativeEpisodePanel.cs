using Icons = Amberlyn.Utilities.Consts.Resources.Common;

namespace Amberlyn.Meta.MapWindows;

/// <summary>Card of an episode of the story, with its picture, description and progress. Nothing but a sample window uses it yet.</summary>
public sealed class UINarrativeEpisodePanel : View
{
    private const float Width = 440, PictureWidth = 372, PictureHeight = 279, BarWidth = 330, MinProgress = 0.1f;

    private readonly Ui<Picture> _iconContainer = Image("Art/Ui/card", PictureWidth, PictureHeight, Styles.CardLocked);
    private readonly Ui<Picture> _completeMark = Image("Art/Ui/button#green", PictureWidth + 24, 76).At(0.5f, 1, 0, 18);
    private readonly Ui<Label> _completeText = Text(ScriptTerms.EPISODE_COMPLETE, Styles.Outlined(34, Look.Green.Deep), room: 320)
        .At(0.5f, 0.5f, 0, -4);
    private readonly UiNode _lockedIcon = Icon("lock", 110).At(0.5f, 0.5f);
    private readonly Ui<Label> _titleText = Text("", Styles.Head, room: PictureWidth), _lockedText = Text("", Styles.Body, wrap: PictureWidth);
    private readonly Ui<Label> _descriptionText = Text("", Styles.Small, wrap: PictureWidth), _lableText = Text("", Styles.Small);
    private readonly Ui<Slider> _progressSlider = Bar(BarWidth, 48, words: "").At(0.5f, 1, -10, -44);
    private readonly UiNode _giftBox = Icon("parcel", 84).At(1, 0.5f, 44, -6), _delimiters = new UiNode("delimiters").Stretch(), _pointerPanel;

    private UINarrativeEpisodePanel()
    {
        _pointerPanel = Behind("Art/Ui/caption#pill", Row(0, _lableText).Padded(22, 5, 22, 9)).Hidden();
        _completeMark.Part.FillKind = FillKind.Horizontal;
        _completeMark.Add(_completeText);
        _progressSlider.Add(_delimiters, _giftBox, _pointerPanel);
    }

    /// <param name="index">Index of the episode, from 0.</param>
    /// <param name="stepsCount">Number of the episode's steps. If the current episode is locked and has 0 steps, its card says "soon".</param>
    /// <param name="progress">Progress within the episode, from 0 to 1.</param>
    public void Init(int index, int stepsCount, bool locked, bool complete, float progress, string title, string description, bool isCurrentEpisode)
    {
        _iconContainer.DestroyChildren();
        _iconContainer.Part.Enabled = locked;
        if (!locked) Show(string.Format(Icons.UiNarrativeEpisodes, index + 1), _iconContainer);
        (_lockedIcon.Active, _lockedText.Active, _descriptionText.Active, _progressSlider.Active) = (locked, locked, !locked, !locked);
        (_completeMark.Active, _giftBox.Active) = (complete, !locked && !complete);
        _progressSlider.Part.Share = Math.Max(MinProgress, progress);
        _progressSlider.Caption().Text = $"{MathF.Round(progress * 100)}%";
        (_titleText.Part.Text, _descriptionText.Part.Text) = (title, description);
        _lockedText.Part.Text = stepsCount != 0 || !isCurrentEpisode
            ? string.Format(ScriptLocalization.EPISODE_LOCKED, index) : ScriptLocalization.EPISODE_SOON;
    }

    /// <param name="delimiters">Ends of the episode's steps on the progress bar, from 0 to 1.</param>
    /// <param name="nextDelimiter">Index of the step whose end gets a mark, with the text <paramref name="lable"/> above it; -1: no mark.</param>
    public void SetDelimiters(IReadOnlyList<float> delimiters, int nextDelimiter, string lable)
    {
        _delimiters.DestroyChildren();
        _pointerPanel.Active = nextDelimiter >= 0 && nextDelimiter < delimiters.Count;
        if (!_pointerPanel.Active) return;
        var place = delimiters[nextDelimiter];
        _delimiters.Add(Image("Art/Ui/card", 8, 36, Styles.CardLit).At(place, 0.5f));
        _pointerPanel.At(place, 0, 0, -46);
        _lableText.Part.Text = lable;
    }

    public void PrepareFinishing() => _completeMark.Active = false;

    public Tween AnimateFinishing()
    {
        _completeMark.Active = true;
        _completeMark.Part.Fill = 0;
        _completeText.Scale = Vector2.Zero;
        return Node.Sequence().Append(Node.Animate(() => _completeMark.Part.Fill, fill => _completeMark.Part.Fill = fill, 1, 0.75f))
            .Append(_completeText.ScaleTo(1, 0.5f)).Ease(Eases.BackOut);
    }

    public static UINarrativeEpisodePanel Create()
    {
        var panel = new UINarrativeEpisodePanel();
        var picture = Group(PictureWidth, PictureHeight, panel._iconContainer.At(0.5f, 0.5f), panel._lockedIcon, panel._completeMark);
        return Card(Width, 660, null, Column(14, picture, panel._titleText, panel._descriptionText, panel._lockedText).At(0.5f, 0, 0, 34),
            panel._progressSlider).As(panel);
    }

    /// <summary>Creates a sample window with three episodes.</summary>
    [Template(UIManager.Folder + FormNames.NarrativeEpisodes)]
    private static Node CreateAll()
    {
        UINarrativeEpisodePanel[] panels = [Create(), Create(), Create()];
        foreach (var (i, panel) in panels.Index())
            panel.Init(i, stepsCount: 3, locked: i == 2, complete: i == 0, 1 - i * 0.6f, Term.Text($"NARRATIVE/EPISODE_NAME_{i + 1}"),
                Term.Text($"NARRATIVE/EPISODE_DESC_{i + 1}"), isCurrentEpisode: i == 1);
        panels[1].SetDelimiters([0.33f, 0.66f], 1, "60");
        return new Window(1480, 860, ScriptTerms.EPISODES, Row(24, [.. panels.Select(panel => panel.Node)]))
            .AsForm(new BackForm { ShowFader = true });
    }
}
