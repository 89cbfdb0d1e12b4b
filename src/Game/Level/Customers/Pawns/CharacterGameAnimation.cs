using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Customers.Pawns;

/// <summary>
/// Animates a customer: calm movements while she is patient, sad ones later, and a smile for each order. The figure must have the clips that are
/// named here. Nothing uses it yet.
/// </summary>
public sealed class CharacterGameAnimation(Figure figure, Node cloudStorm, Node makeup) : SceneObjectFsm
{
    private const string Waits = "WAIT_ORDER", Ordered = "ORDER", Succeeded = "ORDER_SUCCESS", Failed = "ORDER_FAILED";
    private const float Slow = 0.66f, Breath = 0.5f;

    private static readonly string[] IdleNormalVariants = ["idle_4", "idle_clock", "idle_test", "idle_wait2"];
    private static readonly string[] IdleSimpleVariants = ["idle_4", "idle_clock", "idle_wait2"];
    private static readonly string[] SadVariants = ["dreaminess_4", "dreaminess_clock"];

    private Character _character = null!;
    private IDisposable? _subscription;
    private Playing? _track;
    private bool _isSimpleAnimation, _wasSad;
    private float _timer;

    private float Patience => _character.Progress;

    public void Init(Character character)
    {
        _character = character;
        FSM!.Run("Root");
    }

    /// <summary>
    /// Limits the customer to simple movements if one of her orders requires it, because some garments do not allow large movements.
    /// </summary>
    public void SetupAnimations(IEnumerable<string> orders, IReadOnlyDictionary<string, OrderData> declared,
        IReadOnlyDictionary<string, CharDeclarationData> declarations) =>
        _isSimpleAnimation = orders.Any(id => declared.TryGetValue(id, out var order)
            && declarations.GetValueOrDefault(order.Group)?.SimpleAnimations == true);

    public void Order() => TriggerEventUpwards(Ordered);

    public void CompleteOrder(bool isSuccess) => TriggerEventUpwards(isSuccess ? Succeeded : Failed);

    public void ShowInteractAnimation(CharacterInteractState state, bool value)
    {
        if (state == CharacterInteractState.Makeup) makeup.Active = value;
        else Log.Error($"Unknown interact state: {state}");
    }

    protected override void OnEnable() => cloudStorm.Active = makeup.Active = false;

    protected override RootState CreateFsm() => new StateMachineBuilder(nameof(CharacterGameAnimation))
        .State("Root")
            .Enter(state =>
            {
                _wasSad = false;
                _subscription = MessageRouter.Subscribe<CharacterStateChangedMessage>(message =>
                {
                    if (message.Character == _character && message.State == CharacterState.DelayOrder) TriggerEventUpwards(Waits);
                });
            })
            .Exit(_ => _subscription?.Dispose())
            .Event(Waits, static state => state.PushState("Selector")).Event(Ordered, static state => state.PushState("Order"))
            .Event(Succeeded, static state => state.PushState("OrderSuccess")).Event(Failed, static state => state.PushState("OrderFailed"))
            .State("Selector").Enter(state => state.ChangeState(Patience > 0.5f ? "Idle" : _wasSad ? "Sad" : "SadEnter")).End()
            .State("Idle").Enter(state =>
                {
                    if (World.Chance.Range(0, 2) == 0) state.ChangeState("IdleOther");
                    else Loop("idle_1", Slow);
                })
                .Update(state => Pass(state, Patience < 0.45f, "IdleVariant")).End()
            .State("IdleOther").Enter(_ => Once("idle_2")).Update(state => GoOn(state, "IdleOtherLoop")).End()
            .State("IdleOtherLoop").Enter(_ => Loop("idle_3")).Update(state => Pass(state, Patience < 0.49f, "IdleVariant")).End()
            .State("IdleVariant").Enter(_ => Once(World.Chance.Pick(_isSimpleAnimation ? IdleSimpleVariants : IdleNormalVariants)))
            .Update(state => GoOn(state, "Selector")).End()
            .State("SadEnter").Enter(state =>
                {
                    _wasSad = true;
                    if (_isSimpleAnimation) state.ChangeState("Sad");
                    else Once("dreaminess_2");
                })
                .Update(state => GoOn(state, "Sad")).End()
            .State("Sad").Enter(_ => Loop("dreaminess_idle", Slow)).Update(state => Pass(state, Patience > 0.51f, "SadVariant")).End()
            .State("SadVariant").Enter(_ => Once(World.Chance.Pick(SadVariants))).Update(state => GoOn(state, "Selector")).End()
            .State("Order").Enter(_ => _timer = Breath).Update(state => Pass(state, false, "OrderProcess")).End()
            .State("OrderProcess").Enter(_ => Once("Smile")).Update(state =>
                {
                    if (_character.Navigation.InteractState != CharacterInteractState.None) state.ChangeState("Selector");
                    else GoOn(state, "Selector");
                }).End()
            .State("OrderSuccess").Enter(_ => _timer = Breath).Update(state => Pass(state, false, "OrderSuccessProcess")).End()
            .State("OrderSuccessProcess").Enter(_ => Once("Smile2")).End()
            .State("OrderFailed").Enter(_ => _timer = Breath).Update(state => Pass(state, false, "OrderFailedProcess")).End()
            .State("OrderFailedProcess").Enter(_ =>
                {
                    cloudStorm.Active = true;
                    Once("dreaminess");
                }).End()
        .End()
        .Build();

    private void Once(string clip) => (_track, figure.TimeScale) = (figure.Play(clip), 1);

    private void Loop(string clip, float pace = 1)
    {
        (_track, figure.TimeScale) = (figure.Play(clip, loop: true), pace);
        _timer = World.Chance.Range(4f, 8f);
    }

    /// <summary>Chooses a new movement if the mood has changed, else goes to <paramref name="next"/> when the time is up.</summary>
    private void Pass(State state, bool hasChanged, string next)
    {
        _timer -= World.Clock.Delta;
        if (hasChanged) state.ChangeState("Selector");
        else if (_timer <= 0) state.ChangeState(next);
    }

    private void GoOn(State state, string next)
    {
        if (_track is null or { IsComplete: true }) state.ChangeState(next);
    }
}
