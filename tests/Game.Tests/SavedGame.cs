using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Data.Saves;

namespace Amberlyn.Tests;

/// <summary>
/// Runs the game's services on a folder that may already hold saves. Its game data are small: start money, daily rewards, and one shop with two
/// levels in each city.
/// </summary>
public sealed class SavedGame : TestGame
{
    public const int StartCoins = 100, StartGems = 10;

    /// <summary>Id of the only daily task.</summary>
    public const string Task = "task";

    private static readonly WorldCommonData Values = new()
    {
        StartCoins = StartCoins,
        StartGems = StartGems,
        DailyRewards = [new() { Coins = 1 }, new() { Gems = 2 }, new() { Coins = 3, Gems = 3, Boosters = 2 }],
        DeliveryAdInterval = 30,
        DeliveryAdMinutes = 15,
    };

    private static readonly DailyTasksData Tasks = new()
    {
        Deadline = [24],
        Tasks = new Dictionary<string, DailyTaskData> { [Task] = new() { TaskLevel = 1 } },
    };

    /// <param name="beforeChange">Called before each change of a file. An exception that it throws simulates a crash at that point.</param>
    public SavedGame(string? folder = null, DateTimeOffset? now = null, Action? beforeChange = null)
    {
        var world = new TestWorld(folder);
        world.Wall.Now = now ?? world.Wall.Now;
        Engine.World.Files.BeforeChange = beforeChange;
        Begin(world, () => Replace(StandIn.For<IDataService>(
            ("get_WorldCommonData", _ => Values),
            ("get_DailyTasksData", _ => Tasks),
            ("get_Segments", _ => Consts.Map.Cities.Ordered.ToDictionary(city => city, _ => Shops)),
            ("GetCityData", _ => Shops),
            ("LoadCityConfig", _ => System.Threading.Tasks.Task.CompletedTask))));
    }

    public static IReadOnlyList<DailyRewardData> Rewards => Values.DailyRewards;

    /// <summary>Shops of a city; all cities have the same ones.</summary>
    public IReadOnlyList<Amberlyn.Data.Balance.SegmentData> Shops { get; set; } = [new() { Levels = [new() { Tiers = [new()] }, new() { Tiers = [new()] }] }];

    public CommonData Common => Saves.Data.Common;

    public CityData City => Saves.Data.City["City_1"];

    public override void Dispose() => End();
}
