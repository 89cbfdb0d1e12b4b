namespace Amberlyn.Framework;

public enum FormState { Opening, Opened, Closing, Closed }

/// <summary>
/// A window of the game. It opens and closes with its tweens and can dim what lies behind it. Its mediator connects it with services.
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

    /// <summary>Whether the form dims everything behind it while it is open.</summary>
    public bool ShowFader { get; init; }

    public float FaderDuration { get; init; } = 0.25f;

    /// <summary>
    /// Whether the form below is invisible while this one is open. Without this, the edges of a form of the same size would show. Works only with
    /// <see cref="ShowFader"/>.
    /// </summary>
    public bool HidesFormBelow { get; init; }

    public FormState State { get; private set; } = FormState.Closed;

    /// <summary>Whether the dimming behind the form is complete. Stays true until it has faded out again.</summary>
    public bool FaderVisible { get; private set; }

    public bool IsOpen => IsOn && State is FormState.Opening or FormState.Opened;

    public bool IsClose => !IsOpen;

    public int TweensCount => _tweens.Count;

    /// <summary>Called when the form begins to open, with the arguments of <c>Open</c>.</summary>
    protected virtual void OnOpen(IReadOnlyList<object?> args) { }

    protected virtual void OnOpened() { }

    protected virtual void OnClose() { }

    protected virtual void OnClosed() { }

    /// <summary>Opens the form above its neighbours. Does nothing if it is already open.</summary>
    public virtual void Open(params IReadOnlyList<object?> args) => Open(args, asLast: true);

    /// <summary>Opens the form without moving it above its neighbours.</summary>
    public virtual void OpenIgnoreSibling(params IReadOnlyList<object?> args) => Open(args, asLast: false);

    public virtual void Close() => Close(force: false);

    /// <summary>With <paramref name="force"/>, the form closes at once and without tweens.</summary>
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

    /// <summary>Removes the form without raising its events. One that the <see cref="UIManager"/> keeps for the next scene is only hidden.</summary>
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

    /// <summary>
    /// Makes the form itself inactive if its container was switched off. Otherwise the form would be visible again together with the container.
    /// </summary>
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
        // Do not play the opening tweens if a handler has closed the form.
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
        // Stop here if a handler has switched the form off or opened it again.
        if (State == FormState.Closing) SwitchOff();
    }

    private void SwitchOff()
    {
        Tell(OnClosed, ClosedEvent);
        // Keep the form active if a handler has opened it again.
        if (State == FormState.Closing) Node.Active = false;
    }

    /// <summary>
    /// Runs the handlers outside of the form's task. That task ends when the form is switched off, but what the handlers have started must go on.
    /// </summary>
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
        // If the animation has ended at once, a handler may already have started the next one: keep that one in _process.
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
        // If the form is dimmed again in the meantime, the end of this fade must not change FaderVisible.
        var dimming = _dimming;
        DialogFader.FadeOut(this, FaderDuration, force, () => FaderVisible = dimming != _dimming && FaderVisible);
    }
}
