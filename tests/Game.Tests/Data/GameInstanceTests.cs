namespace Amberlyn.Tests.Data;

public sealed class GameInstanceTests : IDisposable
{
    private readonly SavedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TimeIsPausedUntilTheLastPausingWindowCloses()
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
    public void ThePlayersPlaceIsRestoredAfterARestart()
    {
        var folder = TestWorld.MakeFolder();
        using (var first = new SavedGame(folder))
        {
            var place = first.Instance;
            Assert.Equal(("City_1-0-0-0", "Map-City_1", -1), (place.GetLevelIdentifier(), place.CurrentMap, place.StartPackLevel));
            (place.CurrentCity, place.CurrentSegment, place.CurrentLevel, place.CurrentLevelTier) = ("City_2", 2, 5, 1);
            place.VersionEnabled = false;
        }
        using (var second = new SavedGame(folder))
        {
            var place = second.Instance;
            Assert.Equal("City_2-2-5-1", place.GetLevelIdentifier());
            Assert.Equal(("City_2", 2, 0), (place.GetCurrentCityID(""), place.GetCurrentSegmentIndex(-1), place.GetCurrentSegmentIndex(0)));
            Assert.False(place.VersionEnabled);
            second.Common.DisabledGameVersion = "0.0.1";
            Assert.True(place.VersionEnabled);
        }
        Directory.Delete(folder, recursive: true);
    }
}
