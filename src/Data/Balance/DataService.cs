using Amberlyn.Data.Progress;

namespace Amberlyn.Data.Balance;

[RegisterSingleton(typeof(IDataService))]
public sealed class DataService : IDataService
{
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;

    private static readonly PerGame<Task<Files>?> Ahead = new(() => null);

    private readonly Dictionary<string, IReadOnlyList<SegmentData>> _citiesData = [];
    private DataSet? _set;
    private int _cityLoads;

    public bool DataIsLoaded => _set is not null;

    public bool TutorialDataIsLoaded { get; private set; }

    // ConfigVersion and WorldConfigEnabled never change: the game does not load a configuration that sets them yet.
    public int ConfigVersion => 0;

    public bool? WorldConfigEnabled => null;

    public GameData GameData { get; private set; } = new();

    public GameDataBalance? GameDataBalance { get; private set; }

    public TutorialData TutorialData { get; private set; } = new();

    public IReadOnlyDictionary<string, IReadOnlyList<SegmentData>> Segments => _citiesData;

    public BoostersData BoostersData => Set.Boosters;

    public BalanceMechanicsData BalanceMechanics => Set.Mechanics;

    public WorldCommonData WorldCommonData => Set.Common;

    public TutorialData TutorialCommonData => Set.Tutorials;

    public CharacterData CharacterData => Set.Character;

    public PawnData PawnData => Set.Pawn;

    public LivesData LivesData => Set.Lives;

    public IAPsData IAPsData => Set.IAPs;

    public ProductionAnimationData ProductionAnimationData => Set.ProductionAnimation;

    public PromotionsData PromotionsData => Set.Promotions;

    public NarrativeData NarrativeData => Set.Narrative;

    public IReadOnlyDictionary<string, Achievement> Achievements => Set.Achievements.Achievements;

    public DailyTasksData DailyTasksData => Set.DailyTasks;

    public PhotosessionsData PhotosessionsData => Set.Photosessions;

    public IReadOnlyDictionary<string, Garment> WardrobeData => Set.Wardrobe.Wardrobe;

    private DataSet Set => _set ?? throw new InvalidOperationException("The game's data have not been loaded yet");

    /// <summary>Begins to read the default balance early, while the desktop window is being created. The first scene is there 0.05 s earlier.</summary>
    public static void ReadAhead()
    {
        var content = World.Content;
        Ahead.Value = Task.Run(() => Reading(DataReader.ReadGameData(content).Balances[0], content)());
    }

    public async Task PreloadGameDataAsync()
    {
        var content = World.Content;
        GameData = await Task.Run(() => DataReader.ReadGameData(content));
    }

    public async Task LoadDataAsync(string balanceId)
    {
        var balance = GameData.GetBalance(balanceId) ?? throw new InvalidOperationException("The game's data name no balance");
        var files = await TakeAhead(balance) ?? await Task.Run(Reading(balance));
        (_set, GameDataBalance) = (files.Set, balance);
        // Do not replace shops that are in use: if the balance changes while the game runs, its shops take effect only after a restart.
        foreach (var (city, shops) in files.Cities) _citiesData.TryAdd(city, shops);
        Log.Info(files.Report);
    }

    public Task LoadCityConfig(string city) => Scenes.Background.RunAwaitable(async () =>
    {
        if (city == "") city = _gameInstance.CurrentCity;
        TutorialDataIsLoaded = false;
        var load = ++_cityLoads;
        _mapDataProvider.SetCurrentPasses(city, -1);
        var content = World.Content;
        var data = new TutorialData();
        try
        {
            data = await Task.Run(() => DataReader.ReadTable<TutorialData>(content, $"Tutorials/{city}"));
        }
        catch (ContentException error)
        {
            Log.Error(error.Message);
        }
        // Ignore this result if another city has been requested in the meantime.
        if (load != _cityLoads) return;
        TutorialData = data;
        TutorialDataIsLoaded = true;
    });

    public IReadOnlyList<SegmentData>? GetCityData(string cityName)
    {
        if (_citiesData.TryGetValue(cityName, out var shops)) return shops;
        Log.Error($"City {cityName} not exists in config");
        return null;
    }

    public SegmentData GetSegmentData(string cityId, int segmentIndex = -1)
    {
        var shops = _citiesData[cityId];
        var last = shops.Count - 1;
        if (segmentIndex == -1) segmentIndex = _gameInstance.CurrentSegment is >= 0 and var current ? current : last;
        return shops[Math.Min(segmentIndex, last)];
    }

    public float GetPlayTipsInterval(int pingCount) => WorldCommonData.GamePlayTipsInterval * pingCount;

    /// <summary>Returns a function that reads a balance on a single thread, so that the other threads can paint the first picture.</summary>
    private static Func<Files> Reading(GameDataBalance balance, Catalogue? from = null)
    {
        var content = from ?? World.Content;
        return () =>
        {
            var reader = new DataReader(content, balance.Path, $"Load config Info: {balance.Id}");
            var set = new DataSet(reader);
            var cities = set.Common.Shops.ToDictionary(city => city.Key, city => (IReadOnlyList<SegmentData>)[.. city.Value.Select(reader.Segment)]);
            return new Files(balance, set, cities, reader.FinishReport());
        };
    }

    /// <summary>
    /// Returns the files that <see cref="ReadAhead"/> has read. Returns null if it has failed or read a different balance: the caller then reads the
    /// files itself.
    /// </summary>
    private static async Task<Files?> TakeAhead(GameDataBalance balance)
    {
        if (Ahead.Value is not { } reading) return null;
        Ahead.Value = null;
        try
        {
            return await reading is var files && files.Balance == balance ? files : null;
        }
        catch (ContentException)
        {
            return null;
        }
    }

    private sealed record Files(GameDataBalance Balance, DataSet Set, IReadOnlyDictionary<string, IReadOnlyList<SegmentData>> Cities, string Report);
}
