using System.Reflection;
using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Data.Saves;
using Amberlyn.Framework;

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

    private static readonly IReadOnlyList<FieldInfo> Fields = Locator.FindStaticFields(typeof(IPlayerSaves).Assembly);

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

    public TestWorld World { get; }

    public IPlayerSaves Saves => Locator.Resolve<IPlayerSaves>()!;

    public ICommonDataProvider Wallet => Locator.Resolve<ICommonDataProvider>()!;

    public IGameInstance Instance => Locator.Resolve<IGameInstance>()!;

    public CommonData Common => Saves.Data.Common;

    public CityData City => Saves.Data.City["City_1"];

    /// <summary>Gives everyone another service in place of the game's own.</summary>
    public static void Replace<T>(T service) where T : class
    {
        foreach (var field in Fields.Where(field => field.FieldType == typeof(T))) field.SetValue(null, service);
    }

    public void Dispose()
    {
        Locator.Destroy();
        World.Dispose();
    }

    private void Start()
    {
        Locator.RegisterSingletons(typeof(IPlayerSaves).Assembly);
        Locator.InjectStaticFields(Fields);
        Balance.Shops = [new() { Levels = [new() { Tiers = [new()] }, new() { Tiers = [new()] }] }];
        Replace(DispatchProxy.Create<IDataService, Balance>());
        Saves.PreLoadCities();
        Saves.LoadCommon();
        Saves.LoadSettings();
    }

    public class Balance : DispatchProxy
    {
        /// <summary>Of every city.</summary>
        public static IReadOnlyList<Amberlyn.Data.Balance.SegmentData> Shops { get; set; } = [];

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => targetMethod!.Name switch
        {
            "get_WorldCommonData" => new WorldCommonData { StartCoins = StartCoins, StartGems = StartGems, DailyRewards = Rewards },
            "get_Segments" => Consts.Map.Cities.Ordered.ToDictionary(city => city, _ => Shops),
            "GetCityData" => Shops,
            "LoadCityConfig" => Task.CompletedTask,
            var other => throw new NotSupportedException(other),
        };
    }
}
