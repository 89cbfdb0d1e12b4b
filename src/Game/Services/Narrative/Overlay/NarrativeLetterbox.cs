namespace Amberlyn.Services.Narrative;

/// <summary>Shows dark bars at the top and bottom of the window, as in a film.</summary>
public sealed class NarrativeLetterbox : View
{
    private const float Height = 96, TweenDuration = 0.2f;

    private static readonly Colour Dark = "#29102C";

    private readonly UiNode _top = Bar(1), _bottom = Bar(0);
    private bool _isShown;

    public bool IsTweenComplete { get; private set; }

    public void Hide()
    {
        Tweens.Kill(this);
        _isShown = Node.Active = false;
        (_top.AnchoredPosition, _bottom.AnchoredPosition) = (new(0, Height), new(0, -Height));
    }

    public void Enable(bool flag)
    {
        IsTweenComplete = flag == _isShown;
        if (IsTweenComplete) return;
        _isShown = flag;
        Tweens.Kill(this);
        Node.Active = true;
        _top.AnchoredMoveTo(new(0, flag ? 0 : Height), TweenDuration).Key(this);
        _bottom.AnchoredMoveTo(new(0, flag ? 0 : -Height), TweenDuration).Key(this).OnComplete(() =>
        {
            IsTweenComplete = true;
            Node.Active = flag;
        });
    }

    public static NarrativeLetterbox Create()
    {
        var letterbox = new NarrativeLetterbox();
        return new UiNode("letterbox").Add(letterbox._top, letterbox._bottom).Stretch().As(letterbox);
    }

    /// <summary>Creates a bar as wide as the window, at its lower (0) or upper (1) edge.</summary>
    private static UiNode Bar(float edge) => new UiNode("bar")
    {
        AnchorMin = new(0, edge),
        AnchorMax = new(1, edge),
        Pivot = new(0.5f, edge),
        SizeDelta = new(0, Height),
    }.With(new Picture { Tint = Dark });
}
