namespace Amberlyn.Level.Shop;

/// <summary>Shows a tool that moves while its station works. The tool is hidden if the player does not have the station.</summary>
public sealed class ToolEntity : SceneEntity
{
    private IDisposable? _waiting;

    protected override void OnWake()
    {
        base.OnWake();
        Pivot.Active = false;
        _waiting = MessageRouter.Subscribe<ToolEntityActivateMessage>(message =>
        {
            if (IsFor(message.Entity)) Pivot.Active = true;
        });
    }

    protected override void OnStart()
    {
        base.OnStart();
        FSM!.Run(Idle);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _waiting?.Dispose();
    }

    protected override RootState CreateFsm() => new StateMachineBuilder(nameof(ToolEntity))
        .State(Idle)
            .Message<EntityWorkStartMessage>((state, message) =>
            {
                if (!IsFor(message.Entity)) return;
                state.ChangeState(Work);
                MessageRouter.Publish(new ToolEntityInfoMessage(message.Entity, GetWorkTime));
            })
        .End()
        .State(Work)
            .Enter(_ => World.Sound.Play(WorkSound))
            .Message<EntityWorkCompleteMessage>((state, message) =>
            {
                if (IsFor(message.Entity)) state.ChangeState(Idle);
            })
        .End()
        .Build();

    private bool IsFor(SceneEntity? station) =>
        TargetId != "" && station?.Identity is { } who && who.Id == TargetId && who.Index == Identity.Index;
}
