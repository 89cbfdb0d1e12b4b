using Amberlyn.Data;
using Amberlyn.Data.Progress;
using Amberlyn.Level;
using Amberlyn.Level.Customers;
using Amberlyn.Meta.Developers;
using Amberlyn.Tutorials;

namespace Amberlyn.Tests.Meta;

public sealed class CommandTests : IDisposable
{
    private readonly LoadedGame _game = new();
    private readonly List<object> _heard = [];

    public CommandTests()
    {
        TestGame.Record<ITutorialService>();
        TestGame.Record<IPromotionsDataProvider>();
        TestGame.Record<IDailyRewardsDataProvider>();
        MessageRouter.Subscribe<GameOverMessage>(_heard.Add);
        MessageRouter.Subscribe<GameLoseInfoMessage>(_heard.Add);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void CommandsAreOnlyOfferedWhereTheyMakeSense()
    {
        var everywhere = new[] { "BundlesConsole", "ClearCache", "RemoteConfig", "SavesConsole" };
        Assert.Superset(everywhere.Append("CompleteLevels").ToHashSet(), Offered(ContextId.Map));
        Assert.DoesNotContain("ForceDailyTask", Offered(ContextId.Map));
        Assert.Equal(everywhere.Concat(["LoseLevel", "WinLevel"]).Order(), Offered(ContextId.Game).Order());
    }

    [Fact]
    public void CommandsCannotEndALevelTwice()
    {
        var level = TestGame.Replace(new GameSystem());
        TestGame.Replace(new CharactersSystem());
        (_game.Instance.CurrentSegment, _game.Instance.CurrentLevel, _game.Instance.CurrentLevelTier) = FindLevelLostByAFailedOrder();
        Run("LoseConditionLevel");
        Run("WinLevel");
        Assert.Equal(GameState.Lose, level.GameState);
        Assert.Equal(LevelLoseConditionType.OrderFailed, level.CurrentLevelLoseCondition);
        Assert.Equal(LevelLoseConditionType.OrderFailed, Assert.IsType<GameLoseInfoMessage>(Assert.Single(_heard)).Condition);
    }

    [Fact]
    public void ClearCacheDeletesSavesAndSettings()
    {
        _game.Wallet.LastVisit = 5;
        World.Settings.SetInt("x", 1);
        Run("ClearCache");
        _game.Saves.SaveCommon();
        Locator.Destroy();
        Assert.Empty(World.Files.List("Saves"));
        Assert.False(World.Settings.Has("x"));
    }

    private static void Run(string name) => CheatManager.GetCheats().Single(command => command.GetType().Name == name).Execute();

    private HashSet<string> Offered(ContextId context)
    {
        _game.Instance.CurrentContext = context;
        return [.. CheatManager.GetCheats().Where(command => command.IsAvailable()).Select(command => command.GetType().Name)];
    }

    private (int Segment, int Level, int Tier) FindLevelLostByAFailedOrder() =>
        (from segment in _game.Data.Segments["City_1"].Index()
         from level in segment.Item.Levels.Index()
         from tier in level.Item.Tiers.Index()
         where tier.Item.Parameters.LoseCondition.Type == LevelLoseConditionType.OrderFailed
         select (segment.Index, level.Index, tier.Index)).First();
}
