using Amberlyn.Data.Saves;

namespace Amberlyn.Data;

/// <summary>Holds and saves the player's progress. Change a record in place, then call the method that saves it.</summary>
public interface IPlayerSaves : IService
{
    string SavesFolderPath { get; }

    PlayerSavesData Data { get; }

    /// <summary>Problem with the saves that the player must be told about.</summary>
    Observable<SaveTrouble> Trouble { get; }

    /// <summary>Reads a city's record from its file. The result is a copy: changes do not affect <see cref="Data"/>.</summary>
    CityData GetCityData(string cityName);

    /// <summary>Reads the common record, or creates it. Called once at the start of the game, after <see cref="PreLoadCities"/>.</summary>
    void LoadCommon();

    void SaveCommon();

    void PreLoadCities();

    void SaveCity(string cityName);

    void SaveCity(string cityName, CityData data);

    void SaveCurrentCity();

    void LoadSettings();

    void SaveSettings();

    /// <summary>
    /// Waits until all changes are on the disk. Returns false if the disk refuses them or needs more than two seconds, and before the saves are loaded.
    /// </summary>
    bool Finish();

    /// <summary>Deletes all saves. Nothing is saved any more until the game is started again.</summary>
    void DeleteSaves();

    void SaveToCloud();

    /// <summary>Looks for a newer save on the backend and downloads it. Calls back with false if there is none.</summary>
    void LoadFromCloud(Action<bool>? onComplete);

    /// <summary>Replaces the player's progress with the save that <see cref="LoadFromCloud"/> has found.</summary>
    void ApplyLoadedFromCloud();

    /// <summary>Returns the progress in a shop; null if there is none yet. An empty city and segment -1 mean the current ones.</summary>
    SegmentData? FindSegmentData(string cityName, int segmentIndex);

    /// <summary>Returns the progress in a shop, and creates it if there is none yet. An empty city and segment -1 mean the current ones.</summary>
    SegmentData GetOrAddSegmentData(string cityName, int segmentIndex);
}
