using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>What levels ask for and give. -1 stands for the current segment, level or tier.</summary>
public interface ILevelDataProvider : IService
{
    IReadOnlyDictionary<string, OrderData> GetDeclaredOrders(string cityId, int segmentIndex = -1);

    /// <summary>None when the shop has no such order.</summary>
    OrderData? GetOrderData(string cityId, string id, int segmentIndex = -1);

    /// <summary>The scripted customers of an attempt, counted from 0; none: they come by chance.</summary>
    IReadOnlyList<LevelOrderData>? GetLevelOrders(string cityId, int attempt, int segmentIndex = -1, int levelIndex = -1,
        int levelTierIndex = -1);

    IReadOnlyDictionary<string, int> GetLevelOrdersWeights(string cityId, int segmentIndex = -1, int levelIndex = -1,
        int levelTierIndex = -1);

    /// <summary>None, with a warning, when there is no such level.</summary>
    LevelData? GetLevelData(string cityId, int segmentIndex = -1, int levelIndex = -1);

    LevelTierData GetLevelTierData(string cityId, int segmentIndex = -1, int levelIndex = -1, int levelTierIndex = -1);

    LevelParametersData GetLevelParameters(string cityId, int segmentIndex = -1, int levelIndex = -1, int levelTierIndex = -1);

    IReadOnlyList<RewardData> GetRewards(string cityId, bool isBonusLevel, int segmentIndex = -1, int levelIndex = -1,
        int levelTierIndex = -1);

    /// <summary>Pays for a won level, and more when it was won beyond its target.</summary>
    void GiveRewards(string cityId, bool isBonusLevel, bool overcomplete, int segmentIndex, int levelIndex, int levelTierIndex);

    /// <summary>What the tier unlocks on the shop's table.</summary>
    IReadOnlyList<UnlockData> UnlockTable(string cityId, int segmentIndex = -1, int levelIndex = -1, int levelTierIndex = -1);

    /// <summary>By item, as the last <see cref="UnlockTable"/> left it.</summary>
    IReadOnlyDictionary<string, UnlockData> GetUnlockedTable();

    /// <summary>Stations worth an upgrade before a level, best first; level -1: before any that the player can play.</summary>
    IReadOnlyList<string> GetRecommendationEntities(string cityId, int segmentIndex = -1, int levelIndex = -1);

    bool TryGetRecommendationEntity(string cityId, string entityId, int segmentIndex = -1, int levelIndex = -1) =>
        GetRecommendationEntities(cityId, segmentIndex, levelIndex).Contains(entityId);
}
