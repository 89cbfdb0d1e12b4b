namespace Amberlyn.Flows;

/// <summary>
/// Bar with the player's gems and coins that appears together with a window. <c>GemsToLookAt</c> shows only gems, without a button to buy more.
/// </summary>
public enum ResourcesBar { None, Full, GemsToLookAt }

/// <summary>
/// Shows one window while the state is active. With <paramref name="timeless"/>, game time stops until the window has left the screen;
/// this has no effect on the map. With <paramref name="hidesCounters"/>, the map's own counters are hidden.
/// </summary>
public class WindowState(string formName, string container = FormLayerNames.Default, bool timeless = false,
    bool hidesCounters = false, ResourcesBar resources = ResourcesBar.None) : StateBuilderData.BuilderState
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    private Form? _shown;
    private bool _isEntered, _holdsTime;
    private int _skipFrame;

    public Form? Form { get; private set; }

    public override void Awake() => Form = Own(CreateForm());

    public override void OnEnter()
    {
        _isEntered = true;
        if (hidesCounters) MessageRouter.Publish(new CloseMapTopMostHUDMessage());
        if (timeless && !_holdsTime && _gameInstance.CurrentContext != ContextId.Map)
        {
            _holdsTime = true;
            _gameInstance.SmartPause++;
        }
        try
        {
            _shown = Show();
        }
        catch (ContentException error)
        {
            // A content file is broken. Without this window the player may be stuck, so restart the game and show the error.
            KernelApplication.Fail(error);
            return;
        }
        if (!_isEntered)
        {
            // Show has already led to another state, so close what it has opened.
            _shown?.Close();
            return;
        }
        if (_shown is null) _skipFrame = World.Clock.Frame + 1;
        if (resources != ResourcesBar.None)
        {
            var bare = resources == ResourcesBar.GemsToLookAt;
            MessageRouter.Publish(new OpenAdditionalResourcesMessage(formName, HideCoinsPanel: bare, HideGemsBuyButton: bare));
        }
    }

    public override void OnExit()
    {
        _isEntered = false;
        _skipFrame = 0;
        if (hidesCounters) MessageRouter.Publish(new OpenMapTopMostHUDMessage());
        _shown?.Close();
        if (_shown is not { IsAlive: true, State: FormState.Closing }) ReleaseTime();
        if (resources != ResourcesBar.None) MessageRouter.Publish(new CloseAdditionalResourcesMessage(formName));
    }

    public override void Update()
    {
        if (_skipFrame == 0 || World.Clock.Frame < _skipFrame) return;
        _skipFrame = 0;
        Log.Warning($"There is no window '{formName}'");
        Skip();
    }

    public override void OnDestroy()
    {
        Disown(Form);
        Form = null;
        ReleaseTime();
    }

    protected virtual Form? CreateForm() => UIManager.CreateForm(formName, container);

    /// <summary>Opens the window and returns it; returns null if there is nothing to show.</summary>
    protected virtual Form? Show()
    {
        Form?.Open();
        return Form;
    }

    /// <summary>Leaves the state when there is nothing to show.</summary>
    protected virtual void Skip() => MessageRouter.Publish(new BackMessage());

    /// <summary>Lets game time go on when this form has closed. Needed for every form that <see cref="Show"/> can return.</summary>
    protected T? Own<T>(T? form) where T : Form
    {
        form?.ClosedEvent += ReleaseTime;
        return form;
    }

    protected void Disown(Form? form)
    {
        if (form is not { IsAlive: true }) return;
        form.ClosedEvent -= ReleaseTime;
        form.Destroy();
    }

    private void ReleaseTime()
    {
        if (_isEntered || !_holdsTime) return;
        _holdsTime = false;
        _gameInstance.SmartPause--;
    }
}
