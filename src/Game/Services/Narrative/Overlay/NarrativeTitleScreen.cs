namespace Amberlyn.Services.Narrative;

/// <summary>Shows the name of an episode for two seconds.</summary>
public sealed class NarrativeTitleScreen : View
{
    private const float TweenDuration = 0.2f, WaitDuration = 2;

    private readonly CanvasGroup _container = new();
    private readonly Ui<Stack> _ribbon = Ribbon("", atMost: 1200);

    public bool IsTweenComplete { get; private set; }

    public void Show(string text)
    {
        Tweens.Kill(this);
        IsTweenComplete = false;
        Node.Active = true;
        _container.Alpha = 0;
        _ribbon.Caption().Text = text;
        Node.Sequence().Append(_container.FadeTo(1, TweenDuration)).Interval(WaitDuration).Append(_container.FadeTo(0, TweenDuration))
            .Key(this).OnComplete(() =>
            {
                IsTweenComplete = true;
                Node.Active = false;
            });
    }

    public static NarrativeTitleScreen Create()
    {
        var screen = new NarrativeTitleScreen { _ribbon = { Scale = new(1.5f) } };
        return new UiNode("title").With(screen._container).Add(screen._ribbon.At(0.5f, 0.5f)).Stretch().As(screen);
    }
}
