namespace Amberlyn.Framework;

public enum FormState { Opening, Opened, Closing, Closed }

/// <summary>
/// One window. It opens and closes with its tweens, dims what lies behind when asked to, and tells its mediator; it knows no service.
/// </summary>
public class Form : View
{
    private readonly List<UITween> _tweens = [];
    private CanvasGroup? _canvasGroup;
    private Job? _process;
    private bool _needCloseFader;
    private int _dimming;

    public event Action? OpenEvent;

    public event Action? OpenedEvent;

    public event Action? CloseEvent;

    public event Action? ClosedEvent;

    /// <summary>Dims what lies behind the form.</summary>
    public bool ShowFader { get; init; }

    public float FaderDuration { get; init; } = 0.25f;

    public FormState State { get; private set; } = FormState.Closed;

    /// <summary>The dimming behind the form is fully there, or still on its way out.</summary>
    public bool FaderVisible { get; private set; }

    public bool IsOpen => IsOn && State is FormState.Opening or FormState.Opened;

    public bool IsClose => !IsOpen;

    public int TweensCount => _tweens.Count;

    /// <summary>Reads what the owner passed to <c>Open</c>.</summary>
    protected virtual void OnOpen(IReadOnlyList<object?> args) { }

    protected virtual void OnOpened() { }

    protected virtual void OnClose() { }

    protected virtual void OnClosed() { }

    /// <summary>Opens the form above its neighbours. An open form stays as it is.</summary>
    public virtual void Open(params IReadOnlyList<object?> args) => Open(args, asLast: true);

    /// <summary>Opens the form where it stands among its neighbours.</summary>
    public virtual void OpenIgnoreSibling(params IReadOnlyList<object?> args) => Open(args, asLast: false);

    public virtual void Close() => Close(force: false);

    /// <summary>With <paramref name="force"/>, at once and without tweens.</summary>
    public virtual void Close(bool force)
    {
        using var outside = Job.Leave();
        Undim(force);
        _canvasGroup?.TakesPresses = false;
        if (force) CloseNow();
        else if (IsOpen)
        {
            State = FormState.Closing;
            OnClose();
            CloseEvent?.Invoke();
            Start(Closing);
        }
    }

    /// <summary>Ends the form without a word. One that the <see cref="UIManager"/> keeps for the next scene is only hidden.</summary>
    public virtual void Destroy()
    {
        Undim(force: true);
        if (UIManager.UseCache && UIManager.IsFormCached(this)) Node.Active = false;
        else Node.Destroy();
    }

    public void RegisterTween(UITween tween)
    {
        if (!_tweens.Contains(tween)) _tweens.Add(tween);
    }

    protected override void OnWake() => _canvasGroup = Node.GetOrAdd<CanvasGroup>();

    protected override void OnEnable() => State = FormState.Closed;

    /// <summary>A form below another one ends with that, and is not there when the other one opens again.</summary>
    protected override void OnDisable()
    {
        State = FormState.Closed;
        Undim(force: true);
        FaderVisible = false;
        Node.Active = false;
    }

    private void Open(IReadOnlyList<object?> args, bool asLast)
    {
        if (IsOpen) return;
        using var outside = Job.Leave();
        Node.Active = true;
        _canvasGroup?.TakesPresses = true;
        if (asLast) Node.PlaceLast();
        if (ShowFader) Dim();
        State = FormState.Opening;
        OnOpen(args);
        OpenEvent?.Invoke();
        // A handler may have closed the form already.
        if (IsOpen) Start(Opening);
    }

    private async Task Opening()
    {
        foreach (var tween in PlayingTweens())
            if (tween.StartAction == TweenStartAction.StartTween) tween.Open();
        await TweensDone();
        State = FormState.Opened;
        Tell(OnOpened, OpenedEvent);
    }

    private async Task Closing()
    {
        foreach (var tween in PlayingTweens()) tween.Close();
        await TweensDone();
        while (FaderVisible) await Wait.Frame();
        SwitchOff();
    }

    private void CloseNow()
    {
        if (State == FormState.Closed && !Node.Active) return;
        if (State != FormState.Closing)
        {
            State = FormState.Closing;
            OnClose();
            CloseEvent?.Invoke();
        }
        // Whoever heard that may have closed it, too.
        if (State == FormState.Closing) SwitchOff();
    }

    private void SwitchOff()
    {
        Tell(OnClosed, ClosedEvent);
        // Whoever heard that may have opened the form again.
        if (State == FormState.Closing) Node.Active = false;
    }

    /// <summary>What runs then is no part of the form's own task.</summary>
    private static void Tell(Action hook, Action? handlers)
    {
        using var outside = Job.Leave();
        hook();
        handlers?.Invoke();
    }

    private void Start(Func<Task> process)
    {
        _process?.Stop();
        var job = Node.Run(process);
        // One that is over already may have started the next.
        if (!job.IsDone) _process = job;
    }

    private UITween[] PlayingTweens() => [.. _tweens.Where(tween => tween.IsOn)];

    private async Task TweensDone()
    {
        foreach (var tween in PlayingTweens())
            while (tween.IsOn && tween.IsTweening) await Wait.Frame();
    }

    private void Dim()
    {
        _needCloseFader = true;
        var dimming = ++_dimming;
        DialogFader.FadeIn(this, FaderDuration, () => FaderVisible = dimming == _dimming || FaderVisible);
    }

    private void Undim(bool force)
    {
        if (!_needCloseFader) return;
        _needCloseFader = false;
        // The end of an old dimming says nothing about one that began since.
        var dimming = _dimming;
        DialogFader.FadeOut(this, FaderDuration, force, () => FaderVisible = dimming != _dimming && FaderVisible);
    }
}
