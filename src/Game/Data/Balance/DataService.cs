using Amberlyn.Progress;

namespace Amberlyn.Data.Balance;

[RegisterSingleton(typeof(IDataService))]
public sealed class DataService : IDataService
{
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;

    private readonly Dictionary<string, IReadOnlyList<SegmentData>> _citiesData = [];
    private DataSet? _set;
    private int _cityLoads;

    public bool DataIsLoaded => _set is not null;

    public bool TutorialDataIsLoaded { get; private set; }

    // Nothing sets these two yet: a configuration from outside may.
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

    public async Task PreloadGameDataAsync()
    {
        var content = World.Content;
        GameData = await Task.Run(() => DataReader.ReadGameData(content));
    }

    public async Task LoadDataAsync(string balanceId)
    {
        var balance = GameData.GetBalance(balanceId) ?? throw new InvalidOperationException("The game's data name no balance");
        var reader = new DataReader(World.Content, balance.Path, $"Load config Info: {balanceId}");
        var known = _citiesData.Keys.ToHashSet();
        // One thread: reading is short, and the first picture needs the others.
        var (set, cities) = await Task.Run(() =>
        {
            var set = new DataSet(reader);
            var cities = set.Common.Shops.Where(city => !known.Contains(city.Key))
                .Select(city => (city.Key, Shops: city.Value.Select(reader.Segment).ToArray())).ToArray();
            return (set, cities);
        });
        (_set, GameDataBalance) = (set, balance);
        foreach (var (city, shops) in cities) _citiesData[city] = shops;
        Log.Info(reader.FinishReport());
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
        // Only the city that was asked for last counts: an older answer may come later.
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
}
