using Amberlyn.Data;
using Amberlyn.Data.Saves;
using Amberlyn.Framework;
using Amberlyn.Progress;

namespace Amberlyn.Tests.Progress;

public sealed class LevelDataTests : IDisposable
{
    private const string City = "City_1";

    private readonly LoadedGame _game = new();

    private static ILevelDataProvider Levels => Locator.Resolve<ILevelDataProvider>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ThePassesOfAWonLevelAreThoseThatAFreshCountFinds()
    {
        var map = Locator.Resolve<IMapDataProvider>()!;
        _game.Record<IWardrobeDataProvider>();
        _game.Record<Amberlyn.Level.IBoostersProvider>();
        var save = _game.Saves.GetOrAddSegmentData(City, 0);
        Assert.Equal(0, map.GetCurrentPasses(City));
        for (var level = 0; level < 12; level++)
        {
            save.Levels[level] = new LevelData { CompletedTierIndex = 0 };
            Levels.GiveRewards(City, isBonusLevel: false, overcomplete: level == 3, 0, level, 0);
        }
        var counted = map.GetCurrentPasses(City);
        map.SetCurrentPasses(City, -1);
        Assert.Equal(counted, map.GetCurrentPasses(City));
        Assert.InRange(counted, 1, 100);
        Assert.True(_game.Instance.PassReceivedCount > 0);
        Assert.Equal(1, Locator.Resolve<IEntitiesDataProvider>()!.GetEntityUpgradeLevel(City, "ShoesBox_1", 0));
    }

    [Fact]
    public void AdviceNamesWhatIsStillToBuyUpToTheLevel()
    {
        Assert.Empty(Levels.GetRecommendationEntities(City, 0, 5));
        var save = _game.Saves.GetOrAddSegmentData(City, 0);
        for (var level = 0; level < 6; level++)
            save.Levels[level] = new LevelData { CompletedTierIndex = level < 5 ? 0 : -1, CompletedPresentedTierIndex = 0 };
        var shop = Locator.Resolve<IEntitiesDataProvider>()!;
        shop.UnlockLevelEntities(City, 0, 0);
        var first = Levels.GetRecommendationEntities(City, 0, 5);
        Assert.Equal(_game.Data.GetSegmentData(City, 0).RecommendationCapacity, first.Count);
        shop.SetEntityUpgradeLevel(City, first[0], 2, 0);
        shop.StartEntityDelivery(City, first[1], 2, 0);
        Assert.Empty(first.Intersect(Levels.GetRecommendationEntities(City, 0, 5)));
    }
}
