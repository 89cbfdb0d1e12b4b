namespace Amberlyn.Services;

/// <summary>
/// A window that speaks for somebody outside of the game: store, adverts. It stands in front of all others; what lies below takes no
/// press, no time passes there, and Escape does nothing.
/// </summary>
public abstract class OutsideForm : Form
{
    private const string CanvasPath = "UI/Behaviours/OutsideCanvas";

    /// <summary>Above the windows, below the cover between two scenes.</summary>
    private const int Order = 50;

    [StaticInject] private static IGameInstance? _gameInstance = null;

    private static readonly Lasting<Canvas> Screen = new(CanvasPath);

    private IDisposable? _question;

    /// <summary>Closed; none before the kernel is there.</summary>
    public static T? Create<T>() where T : OutsideForm => Screen.Instance is { } canvas ? UIManager.CreateForm<T>(typeof(T).Name, canvas.Node) : null;

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        _question = OutsideQuestion.Ask();
        // None while the game loads: nothing runs yet.
        _gameInstance?.SmartPause += 1;
    }

    protected override void OnClose() => GoOn();

    protected override void OnDisable()
    {
        GoOn();
        base.OnDisable();
    }

    /// <summary>A form with its own cover, which nobody can press away.</summary>
    protected static UiNode Cover(UiNode window, OutsideForm form, params ReadOnlySpan<Component> mediators)
    {
        var cover = new UiNode("cover")
            .With(new Picture { Tint = Styles.Shade.Fade(0.62f), TakesPresses = true }, new CanvasGroup(), new SlideTween());
        var node = window.AsForm(form, "ui_popup", mediators).Add(cover.Stretch());
        cover.PlaceFirst();
        return node;
    }

    [Template(CanvasPath)]
    internal static Node CreateCanvas() => new UiNode().With(new Canvas { Order = Order });

    private void GoOn()
    {
        if (_question is null) return;
        _question.Dispose();
        _question = null;
        // None when the game ends meanwhile.
        _gameInstance?.SmartPause -= 1;
    }
}
