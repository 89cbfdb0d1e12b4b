using Amberlyn.Data.Balance;

namespace Amberlyn.Data;

/// <summary>Provides the game's data after <see cref="LoadDataAsync"/> has ended. Never change them: all callers share the same objects.</summary>
public interface IDataService : IService
{
    /// <summary>Whether a balance has been loaded. Stays true while another one is loading.</summary>
    bool DataIsLoaded { get; }

    /// <summary>Whether <see cref="TutorialData"/> holds the lessons of the city that was requested last.</summary>
    bool TutorialDataIsLoaded { get; }

    int ConfigVersion { get; }

    /// <summary>Whether this version of the game may be played; null if the configuration does not say.</summary>
    bool? WorldConfigEnabled { get; }

    GameData GameData { get; }

    /// <summary>Balance in use; null until one is loaded.</summary>
    GameDataBalance? GameDataBalance { get; }

    BoostersData BoostersData { get; }

    TutorialData TutorialCommonData { get; }

    /// <summary>Lessons of the city that was loaded last; empty if its table could not be read.</summary>
    TutorialData TutorialData { get; }

    CharacterData CharacterData { get; }

    PawnData PawnData { get; }

    LivesData LivesData { get; }

    WorldCommonData WorldCommonData { get; }

    /// <summary>Shops of each city, in the order in which they open.</summary>
    IReadOnlyDictionary<string, IReadOnlyList<SegmentData>> Segments { get; }

    IAPsData IAPsData { get; }

    ProductionAnimationData ProductionAnimationData { get; }

    PromotionsData PromotionsData { get; }

    NarrativeData NarrativeData { get; }

    IReadOnlyDictionary<string, Achievement> Achievements { get; }

    DailyTasksData DailyTasksData { get; }

    BalanceMechanicsData BalanceMechanics { get; }

    PhotosessionsData PhotosessionsData { get; }

    IReadOnlyDictionary<string, Garment> WardrobeData { get; }

    /// <summary>Returns the shops of a city. Logs an error and returns null if the balance does not contain it.</summary>
    IReadOnlyList<SegmentData>? GetCityData(string cityName);

    /// <summary>Reads the list of balances. Must be called before all other methods.</summary>
    Task PreloadGameDataAsync();

    /// <summary>Reads a balance. If a file is invalid, keeps the old data and throws a <see cref="ContentException"/> with file and line.</summary>
    Task LoadDataAsync(string balanceId);

    /// <summary>Reads the lessons of a city; an empty name means the current city.</summary>
    Task LoadCityConfig(string city);

    /// <summary>Returns a shop; -1 means the current one. If the index is too high, returns the last shop of the city.</summary>
    SegmentData GetSegmentData(string cityId, int segmentIndex = -1);

    /// <summary>
    /// Returns the seconds in which an entity pulses this many times. If several entities pulse in turn, the next one begins after this time.
    /// </summary>
    float GetPlayTipsInterval(int pingCount);
}
