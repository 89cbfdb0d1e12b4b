using Amberlyn.Data;
using Amberlyn.Level.Customers;

namespace Amberlyn.Tests.Level;

public sealed class ManyLevelsTests
{
    /// <summary>The game must not get slower when it is played for hours.</summary>
    [Fact]
    public void EndedLevelsLeaveNothingBehind()
    {
        using var game = new PlayedGame("Game-City_1-13");
        object[][] ends =
        [
            [new GameOverMessage(GameState.Win), new ProcessExitGameMessage()],
            [new GameOverMessage(GameState.Lose), new ProcessExitGameMessage()],
            [new GamePauseMessage(), new RestartGameMessage(BoosterScreenId.Pause), new RestartLevelCancel(ReturnToMap: false)],
            [new GamePauseMessage(), new ExitGameMessage()],
        ];
        var counts = new List<(int Nodes, int Listeners, int Waits)>();
        for (var i = 0; i < 24; i++)
        {
            game.Until(static () => Locator.Resolve<CharactersSystem>() is { IsStarted: true });
            game.Run(3);
            foreach (dynamic message in ends[i % ends.Length])
            {
                MessageRouter.Publish(message);
                game.Run(0.6);
            }
            if (i % 4 != 2) game.Until(static () => PlayedGame.IsPlayed("Map-City_1"));
            if (i % 4 == 3) counts.Add((Scenes.All.Sum(Count), MessageRouter.Count, Wait.Count));
            if (i % 4 != 2) game.GoTo("Game");
        }
        // The counts vary from one moment on the map to the next, so compare the lowest ones. A leak would raise them with each level.
        Assert.InRange(Growth(static count => count.Nodes), int.MinValue, 60);
        Assert.InRange(Growth(static count => count.Listeners), int.MinValue, 8);
        Assert.InRange(Growth(static count => count.Waits), int.MinValue, 8);
        Assert.InRange(Tweens.Count, 0, 20);

        int Growth(Func<(int Nodes, int Listeners, int Waits), int> count) => counts.TakeLast(3).Min(count) - counts.Take(3).Min(count);

        static int Count(Node node) => 1 + node.Children.Sum(Count);
    }
}
