using Amberlyn.Data.Balance;
using Saves = Amberlyn.Data.Saves;

namespace Amberlyn.Progress;

/// <summary>Upgrade levels. Deliveries and products are in files of their own.</summary>
[RegisterSingleton(typeof(IEntitiesDataProvider))]
public sealed partial class EntitiesDataProvider : IEntitiesDataProvider
{
    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;

    public event Action<string>? CompletedDeliveriesDone;

    public IReadOnlyDictionary<string, EntityData> GetDeclaredEntities(string cityId, int segmentIndex = -1) =>
        GetSegment(cityId, segmentIndex).Entities;

    public EntityData? GetEntityData(string cityId, string entityId, int segmentIndex = -1) =>
        GetDeclaredEntities(cityId, segmentIndex).GetValueOrDefault(entityId);

    public EntityUpgradeData? GetEntityUpgradeData(string cityId, string entityId, int upgradeLevel, int segmentIndex = -1) =>
        GetEntityData(cityId, entityId, segmentIndex)?.Upgrades.ElementAtOrDefault(upgradeLevel - 1);

    public IReadOnlyList<string> GetUpgradesOrder(string cityId, int segmentIndex = -1) =>
        FindSegment(cityId, segmentIndex)?.UpgradesOrder ?? [];

    public int GetEntityUpgradeLevel(string cityId, string entityId, int segmentIndex = -1) =>
        FindUnlocked(FindSave(cityId, segmentIndex), entityId)?.Level ?? 0;

    public void SetEntityUpgradeLevel(string cityId, string entityId, int upgradeLevel, int segmentIndex = -1)
    {
        segmentIndex = _gameInstance.GetCurrentSegmentIndex(segmentIndex);
        if (FindSave(cityId, segmentIndex) is not { } save) return;
        // A higher level that is on its way goes on: it may be the next one, ordered before this one was shown.
        if (FindDelivery(save, entityId) is { } delivery && delivery.UnlockData!.Level <= upgradeLevel) save.Delivery.Remove(delivery);
        if (MarksOf(cityId, segmentIndex) is { } marks && marks.GetValueOrDefault(entityId) <= upgradeLevel) marks.Remove(entityId);
        var known = FindUnlocked(save, entityId);
        if (known?.Level >= upgradeLevel)
        {
            _playerSaves.SaveCity(cityId);
            return;
        }
        if (known is not null) known.Level = upgradeLevel;
        else save.Unlocked.Add(new Saves.UnlockData { Type = UnlockTypes.Entity, ItemId = entityId, Level = upgradeLevel });
        foreach (var other in GetEntityUpgradeData(cityId, entityId, upgradeLevel, segmentIndex)?.UpgradeEntities ?? [])
            SetEntityUpgradeLevel(cityId, other.Id, other.Level, segmentIndex);
        _playerSaves.SaveCity(cityId);
        CompletedDeliveriesDone?.Invoke(entityId);
    }

    public IReadOnlyDictionary<string, int> UnlockLevelEntities(string cityId, int segmentIndex, int levelIndex)
    {
        if (!_dataService.Segments[cityId].IsIndexInBounds(segmentIndex))
            throw new ArgumentOutOfRangeException(nameof(segmentIndex), segmentIndex, cityId);
        var raised = new Dictionary<string, int>();
        _playerSaves.GetOrAddSegmentData(cityId, segmentIndex);
        foreach (var (id, entity) in GetDeclaredEntities(cityId, segmentIndex))
        {
            var level = GetEntityUpgradeLevel(cityId, id, segmentIndex);
            if (entity.Upgrades.ElementAtOrDefault(level) is not { UnlockedLevel: >= 0, Price.IsFree: true } next ||
                next.UnlockedLevel > levelIndex) continue;
            SetEntityUpgradeLevel(cityId, id, level + 1, segmentIndex);
            raised.Add(id, level + 1);
        }
        _playerSaves.SaveCity(cityId);
        return raised;
    }

    public OrderedDictionary<string, EntityData?> GetUnlockedEntities(string cityId, int segmentIndex = -1)
    {
        var unlocked = new OrderedDictionary<string, EntityData?>();
        foreach (var item in FindSave(cityId, segmentIndex)?.Unlocked ?? [])
            if (item is { Type: UnlockTypes.Entity, ItemId: { } id }) unlocked.TryAdd(id, GetEntityData(cityId, id, segmentIndex));
        return unlocked;
    }

    public OrderedDictionary<string, EntityData> GetUpgradableEntities(string cityId, int segmentIndex = -1)
    {
        var segment = _gameInstance.GetCurrentSegmentIndex(segmentIndex);
        var offered = new OrderedDictionary<string, EntityData>();
        foreach (var (id, entity) in GetDeclaredEntities(cityId, segment))
        {
            var next = entity.Upgrades.ElementAtOrDefault(GetEntityUpgradeLevel(cityId, id, segment));
            if (next?.UnlockedLevel >= 0 && _mapDataProvider.IsLevelTierCompleted(cityId, segment, next.UnlockedLevel - 1, tierIndex: 0))
                offered.Add(id, entity);
        }
        return offered;
    }

    private static SegmentData? FindSegment(string cityId, int segmentIndex) =>
        _dataService.Segments[_gameInstance.GetCurrentCityID(cityId)]
            .ElementAtOrDefault(_gameInstance.GetCurrentSegmentIndex(segmentIndex));

    private static SegmentData GetSegment(string cityId, int segmentIndex) =>
        FindSegment(cityId, segmentIndex) ?? throw new ArgumentOutOfRangeException(nameof(segmentIndex), segmentIndex, cityId);

    private static Saves.SegmentData? FindSave(string cityId, int segmentIndex) =>
        _playerSaves.Data.City[cityId].Segments.GetValueOrDefault(_gameInstance.GetCurrentSegmentIndex(segmentIndex));

    private static Saves.UnlockData? FindUnlocked(Saves.SegmentData? save, string entityId) =>
        save?.Unlocked.Find(item => item.Type == UnlockTypes.Entity && item.ItemId == entityId);
}
