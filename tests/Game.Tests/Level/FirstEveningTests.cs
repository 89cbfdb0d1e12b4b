using Amberlyn.CityMap;
using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Level.Customers;

namespace Amberlyn.Tests.Level;

public sealed class FirstEveningTests
{
    /// <summary>Buttons that lead to the next level, the preferred ones first.</summary>
    private static readonly string[] WaysOn = ["Continue", "Play", "OK", "Collect", "Claim", "Select", "Photo shoot", "Start", "Upgrade", "close"];

    /// <summary>Plays only by taps, through everything that a new player meets: won and lost levels, lessons, first upgrades and gifts.</summary>
    [Fact]
    public void ANewPlayerFindsTheWayThroughTheFirstLevels()
    {
        using var game = new PlayedGame();
        game.Tap("Accept");
        game.Until(() => IsPlaying);
        var place = Locator.Resolve<IGameInstance>();
        for (var plays = 0; place is not { CurrentLevel: 11 }; plays++)
        {
            Assert.InRange(plays, 0, 25);
            GoToLevel(game);
            place = Locator.Resolve<IGameInstance>();
            new TapPlayer(game.World).Play();
            game.Run(10);
        }
    }

    private static bool IsPlaying => Locator.Resolve<CharactersSystem>() is { IsStarted: true } && Locator.Resolve<GameSystem>()!.GameState == GameState.Play;

    private static void GoToLevel(PlayedGame game)
    {
        for (var taps = 1; !IsPlaying; taps++)
        {
            Assert.True(taps < 90, $"No way on from {string.Join(' ', Scenes.FindAll<Form>().Where(form => form.IsOpen).Select(form => form.Node.Name))}");
            // Every seventh tap closes a window instead of pressing another button: "Upgrade", for example, does nothing if the player can't pay.
            if (TutorialBehaviour.IsOpen) game.World.Tap(TapPlayer.FindLesson());
            else if (WaysOn.Skip(taps % 7 == 0 ? WaysOn.Length - 1 : 0).Select(Things.Find).FirstOrDefault(thing => thing is not null) is { } button) game.Tap(button);
            else if (Scenes.FindAll<MapView>().FirstOrDefault()?.LastPlayableLevel is { } pin) game.World.Tap(pin.Node.WorldPosition + new Vector2(0, 0.3f));
            game.Run(1);
            game.Until(static () => !ScreenFader.IsUp);
        }
    }
}
