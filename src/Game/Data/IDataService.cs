using Amberlyn.Data.Balance;

namespace Amberlyn.Data;

/// <summary>The static data of the game, there once <see cref="LoadDataAsync"/> has ended. Everybody shares them: read only.</summary>
public interface IDataService : IService
{
    /// <summary>A whole balance has been loaded. It stays true while another one loads.</summary>
    bool DataIsLoaded { get; }

    /// <summary><see cref="TutorialData"/> belongs to the city that was asked for last.</summary>
    bool TutorialDataIsLoaded { get; }

    int ConfigVersion { get; }

    /// <summary>Whether this version of the game may be played, when the configuration says so.</summary>
    bool? WorldConfigEnabled { get; }

    GameData GameData { get; }

    /// <summary>The balance in use.</summary>
    GameDataBalance? GameDataBalance { get; }

    BoostersData BoostersData { get; }

    TutorialData TutorialCommonData { get; }

    /// <summary>Empty when the city's table could not be read.</summary>
    TutorialData TutorialData { get; }

    CharacterData CharacterData { get; }

    PawnData PawnData { get; }

    LivesData LivesData { get; }

    WorldCommonData WorldCommonData { get; }

    /// <summary>The shops of every city, in the order in which they open.</summary>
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

    /// <summary>None, with a line in the log, for a city that the balance does not know.</summary>
    IReadOnlyList<SegmentData>? GetCityData(string cityName);

    /// <summary>Reads the list of balances; comes before everything else.</summary>
    Task PreloadGameDataAsync();

    /// <summary>Fails with a <see cref="ContentException"/> that names file and line; what was loaded before then stays.</summary>
    Task LoadDataAsync(string balanceId);

    /// <summary>Reads the tutorials of a city; empty: of the current one.</summary>
    Task LoadCityConfig(string city);

    /// <summary>-1 is the current shop; the last one of the city when there is no such shop.</summary>
    SegmentData GetSegmentData(string cityId, int segmentIndex = -1);

    /// <summary>Seconds until the next hint.</summary>
    float GetPlayTipsInterval(int pingCount);
}
