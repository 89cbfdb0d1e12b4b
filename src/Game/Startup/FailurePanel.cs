namespace Amberlyn.Startup;

/// <summary>Shows the error that keeps the game from starting, with buttons to try again and to quit.</summary>
public sealed class FailurePanel : View
{
    private bool _retry;

    public Label Message { get; } = Text("", Styles.Small, wrap: 600);

    public async Task Ask(Exception error)
    {
        Message.Text = error.Message;
        _retry = false;
        await Wait.Until(() => _retry);
    }

    public void RetryExecute() => _retry = true;

    public void QuitExecute() => World.Host.Desktop.Quit();

    internal static FailurePanel Create()
    {
        var panel = new FailurePanel();
        var window = LoadingScene.Question(560, ScriptTerms.CAPTIONS.FAILURE_TITLE);
        window.Body.Add(Column(20, Text(ScriptTerms.CAPTIONS.FAILURE_TEXT, wrap: 640), panel.Message),
            Row(36, RoseButton(ScriptTerms.QUIT, 240).Clicked(panel.QuitExecute),
                GreenButton(ScriptTerms.CAPTIONS.TRY_AGAIN, 360, 108).Clicked(panel.RetryExecute)));
        return window.As(panel);
    }
}
