namespace Amberlyn.CityMap.Shops;

/// <summary>The hoarding before a shop that is still to come. It belongs to the building, and means the same to a tap.</summary>
public sealed class MapNewShopView(int index) : SceneObjectFsm
{
    public int Index { get; } = index;

    protected override RootState CreateFsm() => new StateMachineBuilder($"{nameof(MapNewShopView)}_{Index}")
        .State(nameof(ShopStates.None)).Event(Click, _ => Node.Parent!.Get<MapShop>()!.Choose()).End()
        .Build();

    // Its shop switches it off and on.
    protected override void OnEnable() => FSM!.Run(nameof(ShopStates.None));
}
