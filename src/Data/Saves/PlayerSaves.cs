using Amberlyn.Data.Progress;

namespace Amberlyn.Data.Saves;

/// <summary>Holds the player's progress in memory. Records that are saved go to the disk at the end of the frame.</summary>
[RegisterSingleton(typeof(IPlayerSaves))]
public sealed partial class PlayerSaves : IPlayerSaves
{
    private const string CommonFile = "Common.sav";
    private const string SettingsFile = "Settings.sav";

    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static INetworkService _networkService = null!;
    [StaticInject] private static ISocialService _socialService = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;

    // Services are created again after a scene has failed, but this object must stay: it may still be writing the newest saves to the disk.
    private static readonly PerGame<SaveFiles> Files = new(() => new SaveFiles());

    private readonly SaveFiles _files = Files.Value;
    private readonly Migration _migration = new();

    /// <summary>Files that have been read. No other file is written, because that would replace the player's progress with an empty record.</summary>
    private readonly HashSet<string> _loaded = [];

    public PlayerSavesData Data { get; } = new();

    public string SavesFolderPath => Path.Combine(World.Files.Path, SaveFiles.Folder);

    public Observable<SaveTrouble> Trouble => _files.Trouble;

    public void Awake()
    {
        if (!_migration.Init()) Log.Warning("FATAL ERROR!");
    }

    public void LoadCommon()
    {
        var (common, isNew, isDirty) = Load<CommonData>(CommonFile, _migration.Common);
        Data.Common = common;
        if (isNew) common.Gems = _dataService.WorldCommonData.StartGems;
        if (isDirty) SaveCommon();
        _commonDataProvider.OnDataLoad();
    }

    public void SaveCommon() => Save(CommonFile, Data.Common);

    public void PreLoadCities()
    {
        foreach (var cityName in Consts.Map.Cities.Ordered)
        {
            var (city, isNew, isDirty) = LoadCity(cityName);
            Data.City[cityName] = city;
            if (isNew && cityName == Consts.Map.Cities.City_1) city.Coins = _dataService.WorldCommonData.StartCoins;
            if (isDirty) SaveCity(cityName);
        }
    }

    public CityData GetCityData(string cityName)
    {
        var (city, _, isDirty) = LoadCity(cityName);
        if (isDirty && Consts.Map.Cities.Ordered.Contains(cityName)) SaveCity(cityName, city);
        return city;
    }

    public void SaveCity(string cityName)
    {
        cityName = _gameInstance.GetCurrentCityID(cityName);
        SaveCity(cityName, Data.City[cityName]);
    }

    public void SaveCity(string cityName, CityData data) => Save($"{cityName}.sav", data);

    public void SaveCurrentCity() => SaveCity(_gameInstance.CurrentCity);

    public void LoadSettings()
    {
        var (settings, _, isDirty) = Load<SettingsData>(SettingsFile, _migration.Settings);
        Data.Settings = settings;
        if (isDirty) SaveSettings();
    }

    public void SaveSettings() => Save(SettingsFile, Data.Settings);

    public bool Finish() => _loaded.Contains(CommonFile) && _files.Finish();

    public void DeleteSaves() => _files.DeleteAll();

    public SegmentData? FindSegmentData(string cityName, int segmentIndex) =>
        Data.City[_gameInstance.GetCurrentCityID(cityName)].Segments.GetValueOrDefault(_gameInstance.GetCurrentSegmentIndex(segmentIndex));

    public SegmentData GetOrAddSegmentData(string cityName, int segmentIndex) =>
        Data.City.GetOrAddValue(_gameInstance.GetCurrentCityID(cityName)).Segments.GetOrAddValue(_gameInstance.GetCurrentSegmentIndex(segmentIndex));

    private (CityData City, bool IsNew, bool IsDirty) LoadCity(string cityName) =>
        Load<CityData>($"{cityName}.sav", text => _migration.City(text, cityName));

    /// <summary>Reads a record, or creates it. <c>IsDirty</c> means that it must be saved, because it is new or comes from another version.</summary>
    private (T Record, bool IsNew, bool IsDirty) Load<T>(string file, Func<string, MigrationResult> migrate) where T : class, ISavedRecord, new()
    {
        var isDirty = false;
        var record = _files.Read(file, text =>
        {
            var version = Migration.GetVersion(text);
            // Every record has a version. A text without one is damaged, not old.
            if (version == 0) return null;
            var result = migrate(text);
            isDirty = result.IsDirty;
            if (isDirty) _files.KeepVersion(file, text, version);
            return RecordText.Parse<T>(result.Data);
        }, isProgress: file != SettingsFile);
        _loaded.Add(file);
        if (record is null) return (new T(), true, true);
        record.Version = Consts.App.SavesVersion;
        return (record, false, isDirty);
    }

    private void Save<T>(string file, T record)
    {
        if (_loaded.Contains(file)) _files.Write(file, () => Json.Write(record));
    }
}
