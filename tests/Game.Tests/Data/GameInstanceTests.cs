using Amberlyn.Data;

namespace Amberlyn.Tests.Data;

public sealed class GameInstanceTests : IDisposable
{
    private readonly SavedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TimeStandsStillUntilTheLastPausingWindowHasGone()
    {
        var instance = _game.Instance;
        instance.SmartPause++;
        instance.SmartPause++;
        instance.SmartPause--;
        Assert.Equal(0, World.Clock.Scale);
        instance.SmartPause--;
        Assert.Equal(1, World.Clock.Scale);
        instance.SmartPause--;
        Assert.Equal(0, instance.SmartPause);

        instance.SmartPause = 2;
        Locator.Reset();
        Assert.Equal((0, 1f), (instance.SmartPause, World.Clock.Scale));
    }

    [Fact]
    public void ThePlayersPlaceOutlastsTheGame()
    {
        var folder = Directory.CreateTempSubdirectory("amberlyn-place-").FullName;
        using (var first = new SavedGame(folder))
        {
            Assert.Equal(("City_1-0-0-0", "Map-City_1", -1), (first.Instance.GetLevelIdentifier(), first.Instance.CurrentMap, first.Instance.StartPackLevel));
            (first.Instance.CurrentCity, first.Instance.CurrentSegment, first.Instance.CurrentLevel, first.Instance.CurrentLevelTier) = ("City_2", 2, 5, 1);
            first.Instance.VersionEnabled = false;
        }
        using (var second = new SavedGame(folder))
        {
            Assert.Equal("City_2-2-5-1", second.Instance.GetLevelIdentifier());
            Assert.Equal(("City_2", 2, 0), (second.Instance.GetCurrentCityID(""), second.Instance.GetCurrentSegmentIndex(-1), second.Instance.GetCurrentSegmentIndex(0)));
            Assert.False(second.Instance.VersionEnabled);
            second.Common.DisabledGameVersion = "0.0.1";
            Assert.True(second.Instance.VersionEnabled);
        }
        Directory.Delete(folder, recursive: true);
    }
}
