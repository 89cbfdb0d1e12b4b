using Amberlyn.Data.Balance;
using Amberlyn.Utilities;
using Saves = Amberlyn.Data.Saves;

namespace Amberlyn.Progress;

[RegisterSingleton(typeof(IMapDataProvider))]
public sealed class MapDataProvider : IMapDataProvider
{
    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;

    private readonly Dictionary<string, int> _currentPasses = [];

    public async Task<OpenTiers> FindSegmentsWithAvailableLevels()
    {
        var result = new OpenTiers();
        foreach (var city in _dataService.WorldCommonData.Shops.Keys)
        {
            foreach (var (segment, level, tier, data) in Tiers(city))
            {
                if (IsLevelTierCompleted(city, segment, level, tier)) continue;
                result.GetOrAddValue(city).GetOrAddValue(segment).GetOrAddValue(level)[tier] = data.Parameters.Target.Type;
            }
            await Wait.Frame();
        }
        return result;
    }

    public int GetCurrentPasses(string cityId)
    {
        var city = _gameInstance.GetCurrentCityID(cityId);
        if (_currentPasses.TryGetValue(city, out var passes)) return passes;
        // The map shows levels one after the other: what lies behind the first that it has not shown does not count yet.
        passes = Tiers(city)
            .TakeWhile(place => IsLevelPresented(city, place.Segment, place.Level))
            .Where(place => IsLevelTierCompleted(city, place.Segment, place.Level, place.Tier))
            .Sum(place => PassesOf(place.Data));
        return _currentPasses[city] = passes;
    }

    public void SetCurrentPasses(string cityId, int passes)
    {
        if (passes < 0) _currentPasses.Remove(cityId);
        else _currentPasses[cityId] = passes;
    }

    public void AccrualCurrentPasses(string cityId, int passes) =>
        _currentPasses[cityId] = _currentPasses.GetValueOrDefault(cityId) + passes;

    public bool IsLevelTierCompleted(string cityId, int segmentIndex, int levelIndex, int tierIndex) =>
        FindLevel(cityId, segmentIndex, levelIndex) is { } level && level.CompletedTierIndex >= tierIndex;

    public int GetLastLevelTierCompleted(string cityId, int segmentIndex, int levelIndex) =>
        FindLevel(cityId, segmentIndex, levelIndex)?.CompletedTierIndex ?? -1;

    public bool IsLevelPresented(string cityId, int segmentIndex, int levelIndex) =>
        FindLevel(cityId, segmentIndex, levelIndex) is not null;

    public bool IsSegmentOpen(string cityId, int segmentIndex) =>
        GetCurrentPasses(cityId) >= (_dataService.Segments[cityId].ElementAtOrDefault(segmentIndex)?.RequiredPasses ?? 0);

    public bool IsLevelTierCompletedPresented(string cityId, int segmentIndex, int levelIndex, int tierIndex) =>
        FindLevel(cityId, segmentIndex, levelIndex) is { } level &&
        ((segmentIndex, levelIndex, tierIndex) == (0, 0, 0) || level.CompletedPresentedTierIndex >= tierIndex);

    public bool GetLastAvailableLevel(string cityId, out int segmentIndex, out int levelIndex)
    {
        (segmentIndex, levelIndex) = (-1, -1);
        // A save may know levels that the data have no more.
        var shown = _playerSaves.Data.City[cityId].Segments
            .Where(entry => entry.Value.Levels.Count > 0).OrderBy(entry => entry.Key).LastOrDefault();
        if (shown.Value is null) return false;
        var open = _dataService.Segments[cityId].ElementAtOrDefault(shown.Key)?.Levels.Index()
            .Where(level => shown.Value.Levels.TryGetValue(level.Index, out var saved) &&
                saved.CompletedTierIndex < level.Item.Tiers.Count - 1)
            .Select(level => level.Index).DefaultIfEmpty(-1).Last() ?? -1;
        if (open < 0) return false;
        (segmentIndex, levelIndex) = (shown.Key, open);
        return true;
    }

    public string GetLastUnlockedCityID()
    {
        var cities = Consts.Map.Cities.Ordered;
        var complete = cities.ToList().FindLastIndex(city => IsComplete(city, _playerSaves.GetCityData(city)));
        return cities[Math.Min(complete + 1, cities.Count - 1)];
    }

    private static int PassesOf(LevelTierData tier) =>
        tier.Rewards.Where(reward => reward.Type == RewardTypes.Pass).Sum(reward => reward.Value);

    private static Saves.LevelData? FindLevel(Saves.CityData? city, int segment, int level) =>
        city?.Segments.GetValueOrDefault(segment)?.Levels.GetValueOrDefault(level);

    private Saves.LevelData? FindLevel(string city, int segment, int level) =>
        FindLevel(_playerSaves.Data.City.GetValueOrDefault(city), segment, level);

    /// <summary>Every tier of a city in the order of the map.</summary>
    private static IEnumerable<(int Segment, int Level, int Tier, LevelTierData Data)> Tiers(string city) =>
        from segment in _dataService.Segments[city].Index()
        from level in segment.Item.Levels.Index()
        from tier in level.Item.Tiers.Index()
        select (segment.Index, level.Index, tier.Index, tier.Item);

    private static bool IsComplete(string city, Saves.CityData save) =>
        Tiers(city).All(place => PassesOf(place.Data) == 0 ||
            FindLevel(save, place.Segment, place.Level)?.CompletedTierIndex >= place.Tier);
}
