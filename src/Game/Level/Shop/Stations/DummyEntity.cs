namespace Amberlyn.Level.Shop;

/// <summary>A mannequin or stand: an order is piled up on it, then a tap hands the pile to a customer, or to another station.</summary>
public sealed class DummyEntity : SceneEntity, IConsumeEntity
{
    private readonly Pile _pile;

    public DummyEntity() => _pile = new Pile(this);

    public bool CanBeDropped { get; set; } = true;

    /// <summary>As many products as there are in this list must come from it before others may.</summary>
    public IReadOnlyList<string> AvailableFirstProducts { get; init; } = [];

    public IReadOnlyList<BlockerProductSet> BlockersProductsSets { get; init; } = [];

    public override bool CanBeDummy => true;

    public override bool IsDummy => true;

    public override bool IsEmpty => OrderId == "";

    public override IReadOnlyList<string> AvailableProducts => Products;

    public IReadOnlyList<Node> Views => _pile.Views;

    public SceneEntity EntityComponent => this;

    public bool CanConsume(string id) => IsRegistered && !Contains(id) && !_pile.Excludes(id, BlockersProductsSets)
        && (Products.Count >= AvailableFirstProducts.Count || AvailableFirstProducts.Contains(id)) && ConsumeReady(id);

    public bool ConsumeReady(string productId) => _pile.Fits(productId);

    public void Consume(string id, int extraCoins, string chainSuffix = "")
    {
        if (_pile.Add(id, extraCoins, chainSuffix)) IsTriggerEnabled = true;
    }

    public bool Contains(string id) => Products.Contains(id);

    /// <summary>Offers the pile to the customers; false when nobody wants it.</summary>
    public bool Use() => _pile.Use();

    public void Clear() => _pile.Clear();

    protected override void OnWake()
    {
        base.OnWake();
        IsTriggerEnabled = false;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear<ShowTipOrderMessage>(_pile.ShowTip);
    }

    protected override void OnStart()
    {
        base.OnStart();
        FSM!.Run(Idle);
    }

    protected override RootState CreateFsm() => new StateMachineBuilder(nameof(DummyEntity))
        .State(Idle)
            .Event(Press, state =>
            {
                if (!string.IsNullOrWhiteSpace(TargetId)) state.ChangeState(Handing);
                else if (!Use() && CanBeDropped && _pile.IsGivenUp) _pile.Drop();
            })
            .Event(DoublePress, _ =>
            {
                if (CanBeDropped && !_pile.IsWanted) _pile.Drop();
            })
        .End()
        .State(Handing)
            .Enter(state =>
            {
                PassOn();
                state.ChangeState(Idle);
            })
        .End()
        .Build();

    /// <summary>The target is asked for the order that the pile is, not for its products.</summary>
    private void PassOn()
    {
        var (order, success, suffix) = (OrderId, false, "_to_" + TargetId);
        if (GameUtility.GetTargetEntityForProduct(TargetGroup, TargetId, order) is { } target)
        {
            string[] passed = Products.Count > 1 ? [.. Products] : [order];
            foreach (var product in passed)
            {
                success |= target.ConsumeReady(product);
                // Each carries the coins of the whole pile: prices count on it.
                target.Consume(product, _pile.ExtraCoins, suffix);
            }
        }
        if (success)
        {
            Clear();
        }
        else
        {
            if (PingTargetsOnFailed) _sceneSystem.ShowEntityTipChain(Identity.Id);
            World.Sound.Play(UnableSound);
        }
        MessageRouter.Publish(new EntityConsumeMessage(this, order, success));
    }
}
