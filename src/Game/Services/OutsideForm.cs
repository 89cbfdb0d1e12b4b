namespace Amberlyn.Services;

/// <summary>
/// Base of the windows that interrupt the game, for example those of a store or an ad network. While one is open, it is in front of all other
/// windows, takes all presses and pauses the game. Escape does not close it, unless its class says so.
/// </summary>
public abstract class OutsideForm : Form
{
    private const string CanvasPath = "UI/Behaviours/OutsideCanvas";

    /// <summary>Sorting order of the canvas: in front of all other windows, behind the cover between two scenes.</summary>
    private const int Order = 50;

    [StaticInject] private static IGameInstance? _gameInstance = null;

    private static readonly Lasting<Canvas> Screen = new(CanvasPath);

    private IDisposable? _question;

    /// <summary>Creates a window, which is still closed. Returns null if the kernel scene does not exist yet.</summary>
    public static T? Create<T>() where T : OutsideForm => Screen.Instance is { } canvas ? UIManager.CreateForm<T>(typeof(T).Name, canvas.Node) : null;

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        _question = OutsideQuestion.Ask();
        // While the game is loading, this service is null, and there is nothing to pause.
        _gameInstance?.SmartPause += 1;
    }

    protected override void OnClose() => GoOn();

    protected override void OnDisable()
    {
        GoOn();
        base.OnDisable();
    }

    /// <summary>Adds the form to a window and puts a dark cover behind it. The cover takes all presses, but does not close the window.</summary>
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
        // This service is null if the game has ended while the window was open.
        _gameInstance?.SmartPause -= 1;
    }
}
