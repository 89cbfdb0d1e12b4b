namespace Amberlyn.Startup;

/// <summary>Says what keeps the game from starting; the player tries again or leaves.</summary>
public sealed class FailurePanel : Component
{
    private bool _retry;

    public required Label Message { get; init; }

    public async Task Ask(Exception error)
    {
        Message.Text = error.Message;
        _retry = false;
        await Wait.Until(() => _retry);
    }

    public void RetryExecute() => _retry = true;

    public void QuitExecute() => World.Host.Desktop.Quit();
}
