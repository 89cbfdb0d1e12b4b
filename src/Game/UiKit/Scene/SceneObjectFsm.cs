namespace Amberlyn.UiKit;

/// <summary>A thing that can be tapped and lives by a small state machine of its own. The derived class runs the machine.</summary>
public abstract class SceneObjectFsm : Component, IPressHandler, IClickHandler
{
    /// <summary>What the player does to it, as events of its machine.</summary>
    public const string Press = "POINTER_DOWN", DoublePress = "POINTER_DOUBLE_DOWN", Click = "POINTER_CLICK";

    private const float DoublePressTime = 0.5f;

    private static readonly PerGame<bool> Deaf = new(() => false);

    private double? _lastDownTime;

    /// <summary>Off for things that are filled in later, see <see cref="InitFsm"/>.</summary>
    public bool CreateFsmOnAwake { get; init; } = true;

    public RootState? FSM { get; protected set; }

    /// <summary>One switch for all of them: presses and clicks are ignored.</summary>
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

    /// <summary>The next press is a plain one however soon it comes.</summary>
    public void ResetPointerDownTimer() => _lastDownTime = null;

    public virtual void OnPress(PointerEvent pointer)
    {
        if (DisableInput || FSM is not { IsRun: true }) return;
        var isDouble = _lastDownTime is { } last && (float)(World.Clock.RealTime - last) <= DoublePressTime;
        // First of all: what the press leads to may reset it.
        _lastDownTime = isDouble ? null : World.Clock.RealTime;
        if (isDouble) TriggerEvent(DoublePress);
        TriggerEvent(Press);
    }

    public virtual void OnClick(PointerEvent pointer)
    {
        if (!DisableInput) TriggerEvent(Click);
    }

    /// <summary>Prepares what <see cref="CreateFsm"/> needs.</summary>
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
