using Amberlyn.Data.Progress;

namespace Amberlyn.Tests.Progress;

public sealed class SettingsTests
{
    [Fact]
    public void EachSwitchRaisesItsOwnEventAndIsSaved()
    {
        using var game = new LoadedGame();
        var settings = Locator.Resolve<ISettingsDataProvider>()!;
        var heard = new List<string>();
        settings.MusicEnabledChanged += value => heard.Add($"music {value}");
        settings.SoundsEnabledChanged += value => heard.Add($"sounds {value}");
        settings.NotificationsEnabledChanged += value => heard.Add($"notifications {value}");
        settings.MusicEnabled = settings.SoundsEnabled = false;
        settings.NotificationsEnabled = true;
        Assert.Equal(["sounds False", "music False", "notifications True"], heard);
        game.Restart();
        settings = Locator.Resolve<ISettingsDataProvider>()!;
        Assert.Equal((false, false, true), (settings.MusicEnabled, settings.SoundsEnabled, settings.NotificationsEnabled));
    }
}
