using Amberlyn.Data.Saves;
using Amberlyn.Framework;
using Amberlyn.Progress;

namespace Amberlyn.Tests.Progress;

public sealed class MapProgressTests : IDisposable
{
    private const string City = "City_1";

    private readonly LoadedGame _game = new();

    private static IMapDataProvider Map => Locator.Resolve<IMapDataProvider>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ANewPlayerStandsNowhereYet()
    {
        Assert.Equal((City, 0), (Map.GetLastUnlockedCityID(), Map.GetCurrentPasses(City)));
        Assert.False(Map.GetLastAvailableLevel(City, out var segment, out var level));
        Assert.Equal((-1, -1), (segment, level));
    }

    [Fact]
    public void PassesCountUpToTheFirstLevelThatTheMapHasNotShown()
    {
        Win(0, levels: 30, tiers: 3);
        Win(1, levels: 5, tiers: 1);
        Assert.True(Map.GetLastAvailableLevel(City, out var segment, out var level));
        Assert.Equal((1, 4), (segment, level));
        Assert.Equal((true, false), (Map.IsSegmentOpen(City, 1), Map.IsSegmentOpen(City, 2)));
        var all = Map.GetCurrentPasses(City);
        _game.Saves.Data.City[City].Segments[0].Levels.Remove(1);
        Assert.Equal(all, Map.GetCurrentPasses(City));
        Map.SetCurrentPasses(City, -1);
        Assert.InRange(Map.GetCurrentPasses(City), 0, all - 1);
    }

    [Fact]
    public void TheNextCityOpensWithTheLastPass()
    {
        for (var segment = 0; segment < 4; segment++) Win(segment, levels: 30, tiers: 3);
        _game.Saves.SaveCity(City);
        Assert.Equal("City_2", Map.GetLastUnlockedCityID());
        Assert.False(Map.GetLastAvailableLevel(City, out _, out _));
        Win(3, levels: 30, tiers: 0);
        _game.Saves.SaveCity(City);
        Assert.Equal(City, Map.GetLastUnlockedCityID());
    }

    private void Win(int segment, int levels, int tiers)
    {
        var save = _game.Saves.GetOrAddSegmentData(City, segment);
        for (var level = 0; level < levels; level++) save.Levels[level] = new LevelData { CompletedTierIndex = tiers - 1 };
    }
}
