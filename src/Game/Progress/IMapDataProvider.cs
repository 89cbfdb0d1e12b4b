using Amberlyn.Data.Balance;
using Saves = Amberlyn.Data.Saves;

namespace Amberlyn.Progress;

/// <summary>
/// The player's way over the city maps. Segments, levels and tiers are counted from 0, the number of a level from 1 through the
/// whole city. What is called presented has been shown on the map with its animation.
/// </summary>
public interface IMapDataProvider : IService
{
    /// <summary>Passes and stars of a city; none of them earned without a save.</summary>
    CityTotals GetGlobalMapCityData(IReadOnlyList<SegmentData> cityData, Saves.CityData? saveCityData);

    /// <summary>Every tier that is not completed. Takes one frame for each city.</summary>
    Task<OpenTiers> FindSegmentsWithAvailableLevels();

    int GetCurrentPasses(string cityId);

    /// <summary>A negative number: count them again when they are next asked for.</summary>
    void SetCurrentPasses(string cityId, int passes);

    /// <summary>Passes just won.</summary>
    void AccrualCurrentPasses(string cityId, int passes);

    /// <summary>The map has ended what it shows on arrival.</summary>
    bool StartMapSequenceEnded { get; set; }

    IReadOnlyList<SegmentData> GetCurrentSegments(string cityId);

    SegmentData? GetSegmentData(string cityId, int segmentIndex);

    /// <summary>Counts an attempt, unless the level only goes on after a last chance.</summary>
    void StartLevelTier(string cityId, int segmentIndex, int levelIndex, int tierIndex, bool overtime);

    bool IsLevelTierStarted(string cityId, int segmentIndex, int levelIndex, int tierIndex);

    void CompleteLevel(string cityId, bool overcomplete, int segmentIndex, int levelIndex);

    void CompleteLevelTier(string cityId, bool overcomplete, int segmentIndex, int levelIndex, int tierIndex);

    bool IsLevelCompleted(string cityId, int segmentIndex, int levelIndex);

    bool IsLevelCompletedPresented(string cityId, int segmentIndex, int levelIndex);

    void PresentLevelCompleted(string cityId, int segmentIndex, int levelIndex);

    bool IsLevelTierCompleted(string cityId, int segmentIndex, int levelIndex, int tierIndex);

    /// <summary>-1: none.</summary>
    int GetLastLevelTierCompleted(string cityId, int segmentIndex, int levelIndex);

    /// <summary>Attempts at the tier that was started last.</summary>
    int GetLevelAttempt(string cityId, int segmentIndex, int levelIndex);

    int GetLevelNumber(string cityId, int segmentIndex, int levelIndex);

    bool IsLevelPresented(string cityId, int segmentIndex, int levelIndex);

    /// <summary>The start pack is the pin that tells how many passes are missing.</summary>
    bool IsStartPackPresented(string cityId, int segmentIndex, int levelIndex);

    void PresentStartPack(string cityId, int segmentIndex, int levelIndex);

    LevelStates GetLevelState(string cityId, int segmentIndex, int levelIndex, int tierIndex, out int requiredPasses);

    bool IsSegmentPresented(string cityId, int segmentIndex);

    bool IsSegmentOpen(string cityId, int segmentIndex);

    void SetSegmentPresented(string cityId, int segmentIndex);

    int GetRequiredPasses(string cityId, int segmentIndex);

    /// <summary>What a closed part of the street waits for: before the first level of a shop, for the shop.</summary>
    int GetRequiredPasses(string cityId, int segmentIndex, int levelIndex);

    /// <summary>False when there are none.</summary>
    bool GetSegmentRewards(string cityId, int segmentIndex, out IReadOnlyList<RewardData> rewards);

    /// <summary>All that can be won in the city.</summary>
    int GetCityPassesCount(string cityId);

    void SetTakeSegmentRewards(string cityId, int segmentIndex);

    bool IsSegmentRewardsTaken(string cityId, int segmentIndex);

    bool IsLevelTierCompletedPresented(string cityId, int segmentIndex, int levelIndex, int tierIndex);

    /// <summary>With tier 0 a level is new on the map.</summary>
    void PresentLevelTierCompleted(string cityId, int segmentIndex, int levelIndex, int tierIndex);

    int GetCompletedTiersCount(string cityId, int segmentIndex);

    /// <summary>The first tier on the map that still gives passes.</summary>
    bool GetFirstLevelWithPassIndex(string cityId, out int segmentIndex, out int levelIndex, out int tierIndex);

    /// <summary>Where the player stands; false, with -1 and -1, when the last open shop has no level left.</summary>
    bool GetLastAvailableLevel(string cityId, out int segmentIndex, out int levelIndex);

    /// <summary>The newest level of a city, for who comes from another one.</summary>
    PlayerPlace GetNewestPlace(string cityId);

    /// <summary>-1: none.</summary>
    int GetFirstAvailableLevelForSegment(string cityId, int segmentIndex);

    int GetCompletedTiersCountOverall(string cityId);

    /// <summary>Where the player stands, as analytics know it.</summary>
    string GetLastComleteLevelID(string cityId);

    string GetLastUnlockedCityID();

    /// <summary>How many levels of a city have at least 0, 1, 2 and 3 completed tiers, and the tiers that all of them have.</summary>
    (int Lowest, int[] Counts, int Levels) GetCompleteTierNumbers(string cityId);

    /// <summary>Shops of all cities in which nothing is left to upgrade.</summary>
    int CountFullyUpgradedSegments();

    int GetSegmentPassesCount(string cityId, int segmentIndex);

    int GetSegmentCurrentPasses(string cityId, int segmentIndex);

    /// <summary>-1: none.</summary>
    int GetLastLevelTierCompletedPresented(string cityId, int segmentIndex, int levelIndex);

    bool GetMapAddressFromLevelNumber(string cityId, int levelNumber, out int segmentIndex, out int levelIndex);

    /// <summary>The next bonus level behind this level number, and from the last one on the first again; -1: the first.</summary>
    bool GetFirstBonusLevel(string cityId, out int segmentIndex, out int levelIndex, int skipLevelNumber = -1);

    /// <summary>The store id of the offer that helps with a hard level, shown for an hour; empty: none.</summary>
    string SupportPromoNeededId();

    // For developer commands; they do nothing.
    void CheatPasses(string cityId, int count) { }

    void CompleteLevelsTo(string cityId, int levelNumber, int tierIndex, bool completeTiers) { }

    void CompleteAllLevels(string cityId) { }
}

/// <summary>What the tiers that are still to be won count, by city, segment, level and tier, in the order of the data.</summary>
public sealed class OpenTiers
    : OrderedDictionary<string, OrderedDictionary<int, OrderedDictionary<int, OrderedDictionary<int, LevelTargetType>>>>;

/// <summary>A star stands for a tier completed on every level.</summary>
public readonly record struct CityTotals(int CurrentPasses, int FullPasses, int Stars);
