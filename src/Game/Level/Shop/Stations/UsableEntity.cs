using Amberlyn.Level.Effects;

namespace Amberlyn.Level.Shop;

/// <summary>Makes one product for each tap, and hands it to the first target that can take it.</summary>
public sealed class UsableEntity : SceneEntity
{
    private readonly WorkClock _clock;

    public UsableEntity() => _clock = new WorkClock(this);

    /// <summary>Whether each target begins the level with a product.</summary>
    public bool FillTargetsOnStart { get; init; }

    /// <summary>Whether a tap makes a product for each target, not only for the first one. No shop uses it yet.</summary>
    public bool FillAllTargets { get; init; }

    public override bool IsAlwaysFull => true;

    public override IReadOnlyList<string> AvailableProducts => Production is { } product ? [product.Id] : [];

    protected override void OnStart()
    {
        base.OnStart();
        Node.Run(async () =>
        {
            await Wait.Until(static () => _sceneSystem.EntitiesGenerated);
            if (FillTargetsOnStart) Fill();
            FSM!.Run(Idle);
            MessageRouter.Publish(new ToolEntityActivateMessage(this));
        });
    }

    protected override RootState CreateFsm() => _clock.AddWork(new StateMachineBuilder(nameof(UsableEntity))
        .State(Idle)
            .Event(Press, state => state.ChangeState(GetWorkTime > 0 ? Work : Handing))
        .End(), HandOver).Build();

    /// <summary>Puts a product on each target that the player has, even if <see cref="IConsumeEntity.CanConsume"/> refuses it.</summary>
    private void Fill()
    {
        if (Production is not { } product) return;
        foreach (var target in GameUtility.GetTargetEntities(TargetGroup, TargetId))
        {
            if (!target.EntityComponent.IsRegistered) continue;
            if (target.CanConsume(product.Id) && !target.ConsumeReady(product.Id))
                Log.Error($"Can't fill target on start with product: {product.Id}");
            target.Consume(product.Id, UpgradeData!.ExtraCoins);
        }
    }

    private void HandOver()
    {
        var success = Production is { } product && (FillAllTargets ? ServeAll(product.Id) : ServeFirst(product.Id));
        if (!success)
        {
            World.Sound.Play(UnableSound);
            if (PingTargetsOnFailed && FillAllTargets) GameAnimations.PingObjects(TargetGroup, TargetId);
            else if (PingTargetsOnFailed) _sceneSystem.ShowEntityTipChain(Identity.Id);
        }
        MessageRouter.Publish(new EntityConsumeMessage(this, Production?.Id ?? "", success));
    }

    private bool ServeFirst(string product)
    {
        var target = GameUtility.GetTargetEntityForProduct(TargetGroup, TargetId, product);
        target?.Consume(product, UpgradeData!.ExtraCoins);
        return target is not null;
    }

    private bool ServeAll(string product)
    {
        var served = false;
        foreach (var target in GameUtility.GetTargetEntities(TargetGroup, TargetId))
        {
            if (!target.CanConsume(product)) continue;
            target.Consume(product, UpgradeData!.ExtraCoins);
            served = true;
        }
        return served;
    }
}
