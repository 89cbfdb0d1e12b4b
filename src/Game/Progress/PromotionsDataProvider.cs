namespace Amberlyn.Progress;

[RegisterSingleton(typeof(IPromotionsDataProvider))]
public sealed class PromotionsDataProvider : IPromotionsDataProvider
{
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;

    public bool PromotionsUnlocked =>
        _gameInstance.CurrentCity != Consts.Map.Cities.City_1 ||
        _mapDataProvider.IsLevelTierCompleted(Consts.Map.Cities.City_1, segmentIndex: 1, levelIndex: 3, tierIndex: 0);
}
