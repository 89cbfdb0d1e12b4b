using Amberlyn.Data.Saves;

namespace Amberlyn.Progress;

/// <summary>Levels of finished shops that can be played again for a prize while their time runs, by their number in the city.</summary>
public interface IBonusLevelsDataProvider : IService
{
    /// <summary>Called in every frame of the map: takes away what nobody has played in time.</summary>
    void Update();

    /// <summary>Seconds.</summary>
    double GetBonusLevelTimeleft(int levelNumber);

    /// <summary>Looks for new candidates and puts levels on the map.</summary>
    void UpdateAvailableBonusLevels(string cityId);

    /// <summary>Of the current city.</summary>
    IReadOnlyDictionary<int, BonusLevelData> AllBonusLevels { get; }

    /// <summary>Counts a won level; nothing when it is no bonus level.</summary>
    void CompleteBonusLevel(int levelNumber);

    bool HasLevelNumberBonusLevel(int levelNumber);

    /// <summary>Called when the map starts: the balance may allow more or fewer wins than before.</summary>
    void CheckBonusLevelDone();

    bool IsAllBonusLevelsDone();

    BonusLevelData? GetBonusLevelData(int levelNumber);

    /// <summary>Shops in which nothing is left to win.</summary>
    List<int> GetCompletedSegments(string cityId);
}
