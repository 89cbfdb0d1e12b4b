namespace Amberlyn.Level.Shop;

/// <summary>
/// Mannequin or stand that holds a pile. A tap offers the pile to the customers or, if the entity has a target, hands it to that target.
/// </summary>
public sealed class DummyEntity : SceneEntity, IConsumeEntity
{
    private readonly Pile _pile;

    public DummyEntity() => _pile = new Pile(this);

    public bool CanBeDropped { get; set; } = true;

    /// <summary>Products that must all lie on the mannequin, in any order, before it takes other products.</summary>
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

    /// <summary>Offers the pile to the customers. Returns false if no customer takes it.</summary>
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
                if (CanBeDropped && !_pile.IsKept) _pile.Drop();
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

    /// <summary>Finds the first target that accepts the id of the order as a product, and passes the products to it one by one.</summary>
    private void PassOn()
    {
        var (order, success, suffix) = (OrderId, false, "_to_" + TargetId);
        if (GameUtility.GetTargetEntityForProduct(TargetGroup, TargetId, order) is { } target)
        {
            string[] passed = Products.Count > 1 ? [.. Products] : [order];
            foreach (var product in passed)
            {
                success |= target.ConsumeReady(product);
                // Each product brings the coins of the whole pile. That is intended: the prices are balanced for it.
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
