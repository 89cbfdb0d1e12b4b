namespace Amberlyn.Flows;

/// <summary>The bar with the player's gems and coins that some windows ask for.</summary>
public enum ResourcesBar { None, Full, GemsToLookAt }

/// <summary>
/// A state that is one window: made with the machine, open while the state is active. A window that is <paramref name="timeless"/>
/// stops game time until it has gone from the screen; over the map there is nothing to stop. One with counters of its own, or
/// from which their plus buttons lead nowhere, hides those that the scene has there.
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
            // One file is broken, and without the window there may be no way on.
            KernelApplication.Fail(error);
            return;
        }
        if (!_isEntered)
        {
            // It had nothing to show, and was left within the call.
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
        if (_shown is not { IsAlive: true, State: FormState.Closing }) Gone();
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
        Gone();
    }

    protected virtual Form? CreateForm() => UIManager.CreateForm(formName, container);

    /// <summary>Opens what this entry shows.</summary>
    protected virtual Form? Show()
    {
        Form?.Open();
        return Form;
    }

    /// <summary>The way on when there is nothing to show.</summary>
    protected virtual void Skip() => MessageRouter.Publish(new BackMessage());

    /// <summary>For every form that <see cref="Show"/> may answer.</summary>
    protected T? Own<T>(T? form) where T : Form
    {
        form?.ClosedEvent += Gone;
        return form;
    }

    protected void Disown(Form? form)
    {
        if (form is not { IsAlive: true }) return;
        form.ClosedEvent -= Gone;
        form.Destroy();
    }

    private void Gone()
    {
        if (_isEntered || !_holdsTime) return;
        _holdsTime = false;
        _gameInstance.SmartPause--;
    }
}
