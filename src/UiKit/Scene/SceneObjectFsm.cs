namespace Amberlyn.UiKit;

/// <summary>Lets an object of the scene react to taps with a state machine. The derived class creates and starts the machine.</summary>
public abstract class SceneObjectFsm : Component, IPressHandler, IClickHandler
{
    /// <summary>Names of the events that the state machine receives for a press, for a second press shortly afterwards, and for a click.</summary>
    public const string Press = "POINTER_DOWN", DoublePress = "POINTER_DOUBLE_DOWN", Click = "POINTER_CLICK";

    private const float DoublePressTime = 0.5f;

    private static readonly PerGame<bool> Deaf = new(() => false);

    private double? _lastDownTime;

    /// <summary>Whether the state machine is created when the object wakes; if false, <see cref="InitFsm"/> must be called later.</summary>
    public bool CreateFsmOnAwake { get; init; } = true;

    public RootState? FSM { get; protected set; }

    /// <summary>Whether all objects with a state machine ignore presses and clicks. Nothing sets it to true yet.</summary>
    public static bool DisableInput { get => Deaf.Value; set => Deaf.Value = value; }

    public void InitFsm() => FSM ??= CreateFsm();

    public void TriggerEvent(string eventName, object? args = null)
    {
        if (FSM is { IsRun: true }) FSM.TriggerEvent(eventName, args);
    }

    public void TriggerEventUpwards(string eventName, object? args = null)
    {
        if (FSM is { IsRun: true }) FSM.TriggerEventUpwards(eventName, args);
    }

    public void BroadcastEvent(string eventName, object? args = null)
    {
        if (FSM is { IsRun: true }) FSM.BroadcastEvent(eventName, args);
    }

    /// <summary>Makes the next press count as a single one, however soon it comes.</summary>
    public void ResetPointerDownTimer() => _lastDownTime = null;

    public virtual void OnPress(PointerEvent pointer)
    {
        if (DisableInput || FSM is not { IsRun: true }) return;
        var isDouble = _lastDownTime is { } last && (float)(World.Clock.RealTime - last) <= DoublePressTime;
        // Store the time before triggering the events: their handlers may call ResetPointerDownTimer, which this line would undo.
        _lastDownTime = isDouble ? null : World.Clock.RealTime;
        if (isDouble) TriggerEvent(DoublePress);
        TriggerEvent(Press);
    }

    public virtual void OnClick(PointerEvent pointer)
    {
        if (!DisableInput) TriggerEvent(Click);
    }

    /// <summary>Called when the object wakes, before its state machine is created.</summary>
    protected virtual void OnInit() { }

    protected abstract RootState CreateFsm();

    protected override void OnWake()
    {
        OnInit();
        if (CreateFsmOnAwake) InitFsm();
    }

    protected override void OnUpdate() => FSM?.Update();

    protected override void OnDisable() => FSM?.Stop();

    protected override void OnDestroy()
    {
        FSM?.Terminate();
        FSM = null;
    }
}
