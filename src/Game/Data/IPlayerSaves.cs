using Amberlyn.Data.Saves;

namespace Amberlyn.Data;

/// <summary>The player's progress: change a record in place, then save it at once.</summary>
public interface IPlayerSaves : IService
{
    string SavesFolderPath { get; }

    PlayerSavesData Data { get; }

    /// <summary>What the player must be told: a save was damaged, or cannot be written.</summary>
    Observable<SaveTrouble> Trouble { get; }

    /// <summary>A record of its own, read from the city's file; <see cref="Data"/> stays as it is.</summary>
    CityData GetCityData(string cityName);

    /// <summary>Reads the common record or begins a new one. For the start only, after <see cref="PreLoadCities"/>.</summary>
    void LoadCommon();

    void SaveCommon();

    void PreLoadCities();

    void SaveCity(string cityName);

    void SaveCity(string cityName, CityData data);

    void SaveCurrentCity();

    void LoadSettings();

    void SaveSettings();

    /// <summary>Deletes every save; nothing is written any more until the game ends.</summary>
    void DeleteSaves();

    void SaveToCloud();

    /// <summary>Looks for a newer save; answers when all of it has arrived.</summary>
    void LoadFromCloud(Action<bool>? onComplete);

    /// <summary>Puts what <see cref="LoadFromCloud"/> found in place of the present records.</summary>
    void ApplyLoadedFromCloud();

    /// <summary>No city and segment -1 stand for the current ones. None when nothing is known of it yet.</summary>
    SegmentData? FindSegmentData(string cityName, int segmentIndex);

    /// <summary>No city and segment -1 stand for the current ones.</summary>
    SegmentData GetOrAddSegmentData(string cityName, int segmentIndex);
}
