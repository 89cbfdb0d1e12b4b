namespace Amberlyn.Level.Customers;

/// <summary>Animates a customer by her mood and by what happens during her visit.</summary>
public sealed class PersonAnimator : SceneObjectFsm
{
    /// <summary>Minimum time in seconds between two sounds of customers who wait or react. All customers share it.</summary>
    private const float SoundInterval = 5;

    private static readonly PerGame<double> LastSound = new(static () => 0);

    private readonly Figure _storm = new("Storm") { Order = 1 }, _makeup = new("Makeup"), _joy = new("Joy") { Order = -1 };
    private Playing? _playing;
    private float _timer;

    public required Character Character { get; init; }

    public required PersonView Person { get; init; }

    /// <summary>Whether the customer has ended her last movement, in joy or anger, and can leave.</summary>
    public bool IsCompleteFeedback { get; set; }

    private bool IsDone => _playing is null or { IsComplete: true };

    private OrderLevelType Patience => GameUtility.GetOrderLevelData(Character.Progress).Type;

    /// <summary>Shows or hides the effect of a make-up table that works on her face.</summary>
    public void Interact(bool works) => Show(_makeup, works, "Makeup", loop: true);

    protected override void OnInit()
    {
        foreach (var effect in new[] { _joy, _storm }) Person.Node.Add(new Node(effect.Name).With(effect));
        var face = new Node(_makeup.Name).With(_makeup, new FollowPart("head"));
        Person.Find(PersonView.Front).Node.Add(face);
        _storm.Node.Active = face.Active = false;
    }

    protected override void OnEnable() => FSM!.Run("Root");

    protected override RootState CreateFsm() => new StateMachineBuilder(nameof(PersonAnimator))
        .State("Root").Enter(state =>
            {
                IsCompleteFeedback = false;
                state.PushState("Initial");
            })
            .State("Initial").Message<CharacterStateChangedMessage>(FollowVisit).End()
            .State("Walk").Enter(_ => Animate(PawnAnimationTypes.Walk)).Update(_ => Person.ActiveFigure?.Walk())
                .Message<CharacterStateChangedMessage>(FollowVisit).End()
            .State("Idle").Enter(_ => Animate(PawnAnimationTypes.Idle)).Update(state =>
                {
                    if (Patience <= OrderLevelType.Medium) state.ChangeState("Impatience");
                    else if (IsDone) state.ChangeState("Affair");
                })
                .Message<CharacterStateChangedMessage>(FollowVisit).Message<CharacterUsedOrderMessage>(Applaud).Message<UsedBoosterMessage>(Eat).End()
            .State("Impatience").Enter(_ =>
                {
                    _timer = World.Chance.Range(5f, 7f);
                    Animate(PawnAnimationTypes.Impatience);
                })
                .Update(state =>
                {
                    _timer -= World.Clock.Delta;
                    if (Patience == OrderLevelType.High) state.ChangeState("Idle");
                    else if (_timer <= 0) state.ChangeState("Hurry");
                })
                .Message<CharacterStateChangedMessage>(FollowVisit).Message<CharacterUsedOrderMessage>(Applaud).Message<UsedBoosterMessage>(Eat).End()
            .State("Affair").Enter(_ => Animate(PawnAnimationTypes.Affair, Consts.Sounds.ClientWait)).Update(state => GoOn(state, "Idle"))
                .Message<CharacterStateChangedMessage>(FollowVisit).Message<CharacterUsedOrderMessage>(Applaud).Message<UsedBoosterMessage>(Eat).End()
            .State("Hurry").Enter(_ => Animate(PawnAnimationTypes.Hurry)).Update(state => GoOn(state, "Impatience"))
                .Message<CharacterStateChangedMessage>(FollowVisit).Message<CharacterUsedOrderMessage>(Applaud).Message<UsedBoosterMessage>(Eat).End()
            .State("Applaud").Enter(_ => Animate(PawnAnimationTypes.Applaud, Consts.Sounds.ClientHappy)).Update(state => GoOn(state, "Idle"))
                .Message<CharacterStateChangedMessage>(FollowVisit).End()
            .State("EatingMacaron").Enter(_ => Animate(PawnAnimationTypes.Joy, Consts.Sounds.ClientHappy)).Update(state => GoOn(state, "Idle"))
                .Message<CharacterStateChangedMessage>(FollowVisit).End()
            .State("CompleteOrder").Enter(_ => JudgeVisit()).Exit(_ => Show(_storm, false)).Update(_ => IsCompleteFeedback |= IsDone)
                .Message<CharacterStateChangedMessage>(FollowVisit).End()
        .End()
        .Build();

    private void FollowVisit(State state, CharacterStateChangedMessage message)
    {
        if (message.Character != Character) return;
        var root = state.Parent!;
        switch (message.State)
        {
            case CharacterState.MoveToTarget:
                Person.SetMode(PersonView.Front);
                root.PushState("Walk");
                World.Sound.Play(Consts.Sounds.ClientAppear);
                break;
            case CharacterState.WaitOrder:
                root.PushState("Idle");
                break;
            case CharacterState.CompleteOrder:
                root.PushState("CompleteOrder");
                break;
            case CharacterState.MoveToGoal:
                Person.SetMode(PersonView.Back);
                root.PushState("Walk");
                break;
        }
    }

    /// <summary>Lets the customer applaud for an order. After her last one <see cref="JudgeVisit"/> shows her joy instead.</summary>
    private void Applaud(State state, CharacterUsedOrderMessage message)
    {
        if (message.Character == Character && !Character.Navigation.IsOrderComplete) state.ChangeState("Applaud");
    }

    private void Eat(State state, UsedBoosterMessage message)
    {
        if (message.Id == Consts.Boosters.Macaron) state.ChangeState("EatingMacaron");
    }

    private void GoOn(State state, string next)
    {
        if (IsDone) state.ChangeState(next);
    }

    private void JudgeVisit()
    {
        var isHappy = Character.Navigation.OrderState == OrderStateType.Success;
        Animate(isHappy ? PawnAnimationTypes.Joy : PawnAnimationTypes.Angry, isHappy ? Consts.Sounds.ClientHappy : Consts.Sounds.Fail);
        Show(_storm, Character.Navigation.OrderState == OrderStateType.Failed, "Angry");
        Person.Preload(PersonView.Back);
    }

    private void Animate(PawnAnimationTypes type, string? sound = null)
    {
        _playing = Person.ActiveFigure?.SetAnimation(type);
        if (type == PawnAnimationTypes.Joy && _playing is not null) _joy.Play(_playing.Clip, blend: 0);
        if (sound is null || World.Clock.Time <= LastSound.Value + SoundInterval) return;
        LastSound.Value = World.Clock.Time;
        World.Sound.Play(sound);
    }

    private static void Show(Figure effect, bool isShown, string clip = "", bool loop = false)
    {
        effect.Node.Active = isShown;
        if (isShown) effect.Play(clip, loop);
    }
}
