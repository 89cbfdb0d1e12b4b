using Amberlyn.Data.Progress;

namespace Amberlyn.CityMap.Scenery;

/// <summary>Opens the current photo session when the player taps its sign. Nothing uses it yet.</summary>
public sealed class MapPhotosession : SceneObjectFsm
{
    [StaticInject] private static IPhotosessionsDataProvider _photosessionsDataProvider = null!;

    protected override RootState CreateFsm() => new StateMachineBuilder(nameof(MapPhotosession))
        .State(nameof(ShopStates.None)).Event(Click, _ =>
        {
            if (_photosessionsDataProvider.GetCurrentPhotosessionId() is { Length: > 0 }) MessageRouter.Publish(new OpenPhotosessionStartMessage());
        }).End()
        .Build();

    protected override void OnStart() => FSM!.Run(nameof(ShopStates.None));
}
