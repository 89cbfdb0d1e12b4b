namespace Amberlyn.UiKit;

/// <summary>One reward of a photo session.</summary>
public sealed class PhotosessionRewardItem : Component
{
    public required Label Text { get; init; }

    public void Init(string text) => Text.Text = $"+{text}";

    public static UiNode Create(string icon)
    {
        var text = Text("", Styles.Big);
        return Row(10, Icon(icon, 84), text).With(new PhotosessionRewardItem { Text = text });
    }
}

/// <summary>The score of one garment, marked as won or lost.</summary>
public sealed class UIEstimateClothItem : Component
{
    public required Label BeatyScores { get; init; }

    public required Node WinBackground { get; init; }

    public required Node LostBackground { get; init; }

    public void SetBeautyScores(string scores) => BeatyScores.Text = scores;

    public void SetBackground(bool isWin)
    {
        WinBackground.Active = isWin;
        LostBackground.Active = !isWin;
    }

    public void Clear()
    {
        BeatyScores.Text = "";
        WinBackground.Active = LostBackground.Active = false;
    }

    public static UiNode Create()
    {
        var (win, lost) = (Image("Art/Ui/card", 0, 0, "#7CC844").Stretch(), Image("Art/Ui/card", 0, 0, "#C9B7B8").Stretch());
        var scores = Text("", Styles.Counter).At(0.5f, 0.5f);
        return Group(130, 52, win.Hidden(), lost.Hidden(), scores)
            .With(new UIEstimateClothItem { BeatyScores = scores, WinBackground = win, LostBackground = lost });
    }
}

/// <summary>A garment that a photo session asks for, with its beauty.</summary>
public sealed class UIRecipePhotosessionView : Component
{
    public required Node TagsContainer { get; init; }

    public required UiNode IconImage { get; init; }

    public required Label ScoreText { get; init; }

    public void SetIcon(string iconId) => Show(string.Format(Consts.Resources.Common.UiWardrobeIcons, iconId), IconImage);

    public void SetScores(int scores) => ScoreText.SetNumber(scores);

    public void ClearTags() => TagsContainer.DestroyChildren();

    public static UiNode Create()
    {
        var (icon, score, tags) = (Group(130, 130), Text("", Styles.Number), Row(4));
        return Card(190, 210, null, Column(0, icon, Row(4, Star(40), score)).At(0.5f, 0.5f), tags.At(0.5f, 0, 0, -10))
            .With(new UIRecipePhotosessionView { TagsContainer = tags, IconImage = icon, ScoreText = score });
    }
}

/// <summary>A style word with its score.</summary>
public sealed class UITagScore : Component
{
    public required Label Tag { get; init; }

    public required Label Score { get; init; }

    public required Graphic Background { get; init; }

    public void Init(string tag, Colour color)
    {
        Tag.Text = tag;
        Background.Tint = color;
    }

    public void Animate(int score) => Score.SetNumber(score);

    public static UiNode Create()
    {
        var (tag, score) = (Text("", Styles.Small with { Colour = Colour.White }), Text("", Styles.Small with { Colour = Colour.White }));
        var row = Behind("Art/Ui/card", Row(10, tag, score).Padded(18, 6, 18, 6));
        return row.With(new UITagScore { Tag = tag, Score = score, Background = row.GetAll<Picture>().First() });
    }
}

/// <summary>Draws attention to a style word.</summary>
public sealed class UITagView : Component
{
    private Tween? _effect;

    public required Node AttentionObject { get; init; }

    public required CanvasGroup Glow { get; init; }

    public void SetVisibleAttentionObject(bool isVisible, bool showAnim)
    {
        AttentionObject.Active = isVisible;
        if (!showAnim) return;
        _effect?.Kill();
        Glow.Node.Scale = Vector2.One;
        Glow.Alpha = 0;
        _effect = Glow.Node.Sequence()
            .Append(Glow.FadeTo(1, 0.75f)).Join(Glow.Node.ScaleTo(1.2f, 0.75f))
            .Append(Glow.FadeTo(0, 0.75f)).Join(Glow.Node.ScaleTo(1, 0.75f));
    }
}
