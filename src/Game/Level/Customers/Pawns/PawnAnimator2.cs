namespace Amberlyn.Level.Customers.Pawns;

/// <summary>
/// Goes through nearly the same states as <see cref="PersonAnimator"/>, but has no movements: a state that would wait for one ends after a frame.
/// Nothing uses it yet.
/// </summary>
public sealed class PawnAnimator2 : SceneObjectFsm
{
    private Character _character = null!;
    private float _timer;

    public bool IsCompleteFeedback { get; private set; }

    private OrderLevelType Patience => GameUtility.GetOrderLevelData(_character.Progress).Type;

    public void Init(Character character)
    {
        _character = character;
        FSM!.Run("Root");
    }

    protected override RootState CreateFsm() => new StateMachineBuilder(nameof(PawnAnimator2))
        .State("Root").Enter(state =>
            {
                IsCompleteFeedback = false;
                state.PushState("Initial");
            })
            .State("Initial").Message<CharacterStateChangedMessage>(Follow).End()
            .State("Walk").Message<CharacterStateChangedMessage>(Follow).End()
            .State("Idle").Update(state => Pass(state, Patience <= OrderLevelType.Medium, "Impatience", "Affair"))
                .Message<CharacterStateChangedMessage>(Follow).Message<CharacterUsedOrderMessage>(Applaud).End()
            .State("Impatience").Enter(_ => _timer = World.Chance.Range(3f, 6f))
                .Update(state => Pass(state, Patience == OrderLevelType.High, "Idle", "Hurry"))
                .Message<CharacterStateChangedMessage>(Follow).Message<CharacterUsedOrderMessage>(Applaud).End()
            .State("Affair").Update(static state => state.ChangeState("Idle")).Message<CharacterStateChangedMessage>(Follow).End()
            .State("Applaud").Update(static state => state.ChangeState("Idle")).Message<CharacterStateChangedMessage>(Follow).End()
            .State("Hurry").Update(static state => state.ChangeState("Impatience")).Message<CharacterStateChangedMessage>(Follow).End()
            .State("CompleteOrder").Update(_ => IsCompleteFeedback = true).Message<CharacterStateChangedMessage>(Follow).End()
        .End()
        .Build();

    private void Follow(State state, CharacterStateChangedMessage message)
    {
        if (message.Character != _character) return;
        var next = message.State switch
        {
            CharacterState.MoveToTarget or CharacterState.MoveToGoal => "Walk",
            CharacterState.WaitOrder => "Idle",
            CharacterState.CompleteOrder => "CompleteOrder",
            _ => null,
        };
        if (next is not null) state.Parent!.PushState(next);
    }

    private void Applaud(State state, CharacterUsedOrderMessage message)
    {
        if (message.Character == _character && !_character.Navigation.IsOrderComplete) state.ChangeState("Applaud");
    }

    /// <summary>Goes to the state <paramref name="other"/> if the mood has changed, and to <paramref name="next"/> when the time is up.</summary>
    private void Pass(State state, bool hasChanged, string other, string next)
    {
        _timer -= World.Clock.Delta;
        if (hasChanged) state.ChangeState(other);
        else if (_timer <= 0) state.ChangeState(next);
    }
}
