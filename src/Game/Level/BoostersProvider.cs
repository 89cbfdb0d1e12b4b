using Amberlyn.Data.Balance;

namespace Amberlyn.Level;

/// <summary>Keeps the stock. Prices, locks and effects come with the level: until then every booster counts as unlocked.</summary>
[RegisterSingleton(typeof(IBoostersProvider))]
public sealed class BoostersProvider : IBoostersProvider
{
    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    public BoostersData BoostersData => _dataService.BoostersData;

    public void AddAvailableBooster(string id, int count)
    {
        var stock = _playerSaves.Data.Common.AvailableBoosters;
        stock[id] = stock.GetValueOrDefault(id) + count;
        _playerSaves.SaveCommon();
    }

    public List<string> GetUnlockedBoosterIds() => [Consts.Boosters.ExtraCoins, Consts.Boosters.SuperIron, Consts.Boosters.Macaron];
}
