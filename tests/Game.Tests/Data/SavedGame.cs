using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Data.Saves;
using Amberlyn.Startup;

namespace Amberlyn.Tests;

/// <summary>
/// A game with its services, started on a folder that may hold saves already. Its balance is small: start money, daily rewards, one
/// shop of two levels in each city.
/// </summary>
public sealed class SavedGame : IDisposable
{
    public const int StartCoins = 100, StartGems = 10;

    public static IReadOnlyList<DailyRewardData> Rewards { get; } =
        [new() { Coins = 1 }, new() { Gems = 2 }, new() { Coins = 3, Gems = 3, Boosters = 2 }];

    /// <summary>The only daily task.</summary>
    public const string Task = "task";

    private static readonly WorldCommonData Values = new()
    {
        StartCoins = StartCoins,
        StartGems = StartGems,
        DailyRewards = Rewards,
        DeliveryAdInterval = 30,
        DeliveryAdMinutes = 15,
    };

    private static readonly DailyTasksData Tasks = new()
    {
        Deadline = [24],
        Tasks = new Dictionary<string, DailyTaskData> { [Task] = new() { TaskLevel = 1 } },
    };

    /// <param name="beforeChange">Runs before each change of the disk and may end the game there.</param>
    public SavedGame(string? folder = null, DateTimeOffset? now = null, Action? beforeChange = null)
    {
        World = new TestWorld(folder);
        if (now is { } time) World.Wall.Now = time;
        Engine.World.Files.BeforeChange = beforeChange;
        try
        {
            Start();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Of every city.</summary>
    public static IReadOnlyList<Amberlyn.Data.Balance.SegmentData> Shops { get; set; } = [];

    public TestWorld World { get; }

    public IPlayerSaves Saves => Locator.Resolve<IPlayerSaves>()!;

    public ICommonDataProvider Wallet => Locator.Resolve<ICommonDataProvider>()!;

    public IGameInstance Instance => Locator.Resolve<IGameInstance>()!;

    public CommonData Common => Saves.Data.Common;

    public CityData City => Saves.Data.City["City_1"];

    /// <summary>Gives everyone another service in place of the game's own.</summary>
    public static void Replace<T>(T service) where T : class
    {
        foreach (var field in KernelConfiguration.AssemblyFields)
            if (field.FieldType == typeof(T)) field.SetValue(null, service);
    }

    public void Dispose()
    {
        Locator.Destroy();
        World.Dispose();
    }

    private void Start()
    {
        Locator.RegisterSingletons(typeof(IPlayerSaves).Assembly);
        Locator.InjectStaticFields(KernelConfiguration.AssemblyFields);
        Shops = [new() { Levels = [new() { Tiers = [new()] }, new() { Tiers = [new()] }] }];
        Replace(StandIn.For<IDataService>(
            ("get_WorldCommonData", _ => Values),
            ("get_DailyTasksData", _ => Tasks),
            ("get_Segments", _ => Consts.Map.Cities.Ordered.ToDictionary(city => city, _ => Shops)),
            ("GetCityData", _ => Shops),
            ("LoadCityConfig", _ => System.Threading.Tasks.Task.CompletedTask)));
        Saves.PreLoadCities();
        Saves.LoadCommon();
        Saves.LoadSettings();
    }
}
