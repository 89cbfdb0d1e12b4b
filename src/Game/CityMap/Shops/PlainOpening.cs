using Amberlyn.Progress;

namespace Amberlyn.CityMap.Shops;

/// <summary>A new shop opens without a show, until the buildings have theirs.</summary>
internal sealed class PlainOpening : Component
{
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;

    private IDisposable? _opening;

    protected override void OnEnable() => _opening = MessageRouter.Subscribe<OpenSegmentMessage>(_ => Node.After(0.5f, () =>
    {
        var city = _gameInstance.CurrentCity;
        _mapDataProvider.SetSegmentPresented(city, Enumerable.Range(0, _mapDataProvider.GetCurrentSegments(city).Count).First(shop => !_mapDataProvider.IsSegmentPresented(city, shop)));
        MessageRouter.Publish(new SegmentPresentedMessage());
    }));

    protected override void OnDisable() => _opening?.Dispose();
}
