namespace Amberlyn.CityMap.Shops;

/// <summary>The hoarding before a shop that is still to come.</summary>
public sealed class MapNewShopView(int index) : SceneObjectFsm
{
    public int Index { get; } = index;

    protected override RootState CreateFsm() => new StateMachineBuilder($"{nameof(MapNewShopView)}_{Index}")
        .State(nameof(ShopStates.None)).Event(Click, _ => MessageRouter.Publish(new ChooseShopMessage(Index))).End()
        .Build();

    // Its shop switches it off and on.
    protected override void OnEnable() => FSM!.Run(nameof(ShopStates.None));
}
