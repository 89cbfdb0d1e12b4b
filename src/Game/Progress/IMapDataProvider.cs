namespace Amberlyn.Progress;

/// <summary>The player's way over the city maps. Segments, levels and tiers are counted from 0.</summary>
public interface IMapDataProvider : IService
{
    /// <summary>Every tier that is not completed. Takes one frame for each city.</summary>
    Task<OpenTiers> FindSegmentsWithAvailableLevels();

    int GetCurrentPasses(string cityId);

    /// <summary>A negative number: count them again when they are next asked for.</summary>
    void SetCurrentPasses(string cityId, int passes);

    /// <summary>Passes just won.</summary>
    void AccrualCurrentPasses(string cityId, int passes);

    bool IsLevelTierCompleted(string cityId, int segmentIndex, int levelIndex, int tierIndex);

    /// <summary>-1: none.</summary>
    int GetLastLevelTierCompleted(string cityId, int segmentIndex, int levelIndex);

    bool IsLevelPresented(string cityId, int segmentIndex, int levelIndex);

    bool IsSegmentOpen(string cityId, int segmentIndex);

    bool IsLevelTierCompletedPresented(string cityId, int segmentIndex, int levelIndex, int tierIndex);

    /// <summary>Where the player stands; false, with -1 and -1, when the last open shop has no level left.</summary>
    bool GetLastAvailableLevel(string cityId, out int segmentIndex, out int levelIndex);

    string GetLastUnlockedCityID();
}

/// <summary>What the tiers that are still to be won count, by city, segment, level and tier, in the order of the data.</summary>
public sealed class OpenTiers
    : OrderedDictionary<string, OrderedDictionary<int, OrderedDictionary<int, OrderedDictionary<int, LevelTargetType>>>>;
