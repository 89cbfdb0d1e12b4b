namespace Amberlyn.CityMap.Shops;

/// <summary>Shows the hoarding in front of a closed shop. A tap on it works like a tap on the building.</summary>
public sealed class MapNewShopView(int index) : SceneObjectFsm
{
    public int Index { get; } = index;

    protected override RootState CreateFsm() => new StateMachineBuilder($"{nameof(MapNewShopView)}_{Index}")
        .State(nameof(ShopStates.None)).Event(Click, _ => Node.Parent!.Get<MapShop>()!.Choose()).End()
        .Build();

    // Start the state machine whenever this node becomes active: it stops when MapShop hides the node.
    protected override void OnEnable() => FSM!.Run(nameof(ShopStates.None));
}
