namespace Amberlyn.Level.Ui;

/// <summary>Flat bar that shows the progress of a station, for places where a clock would cover too much. Nothing but a sample uses it yet.</summary>
public sealed class UILinearProgress : UIProgress
{
    public UILinearProgress() : base(Bar("work", "#FFB52E"), Bar("danger", Styles.Signal)) => TweenContainer = new CanvasGroup();

    private static Picture Bar(string name, Colour colour)
    {
        var bar = Image("Art/Ui/card", 108, 14, colour).Named(name).At(0.5f, 0.5f);
        bar.Part.FillKind = FillKind.Horizontal;
        return bar;
    }

    [Template(UIElementsBehaviour.Folder + nameof(UILinearProgress))]
    private static UiNode Create()
    {
        Picture normal = Image("Art/Ui/clock#work", 44, 44).At(0, 0.5f, -22), danger = Image("Art/Ui/clock#danger", 44, 44).At(0, 0.5f, -22);
        var progress = new UILinearProgress { ProgressNormalIcon = normal, ProgressDangerIcon = danger };
        return new UiNode().With(progress)
            .Add(Card(120, 26, Styles.Cover, progress.ProgressNormalImage, progress.ProgressDangerImage, normal, danger)
                .With(progress.TweenContainer!));
    }
}
