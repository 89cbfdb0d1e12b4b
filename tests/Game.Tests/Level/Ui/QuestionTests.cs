using Amberlyn.Level.Customers;
using Amberlyn.Startup;

namespace Amberlyn.Tests.Level.Ui;

public sealed class QuestionTests : IDisposable
{
    private readonly PlayedGame _game = new("Game-City_1-2");

    private static string State => Scenes.FindAll<LocalSceneContext>().Single().FSM!.CurrentState!.Name;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("map", "No", "GameMain")]
    [InlineData("map", "Escape", "GamePause")]
    [InlineData("map", "beside", "GamePause")]
    [InlineData("restart", "No", "GamePause")]
    [InlineData("restart", "Escape", "GamePause")]
    [InlineData("restart", "Restart", "RestartGame")]
    public void AnAnswerLeadsWhereItSays(string button, string answer, string state)
    {
        _game.Until(() => Locator.Resolve<CharactersSystem>()!.IsStarted);
        _game.Back();
        _game.See(FormNames.GamePause);
        _game.Tap(button);
        _game.See(button == "map" ? FormNames.GameExitConfirmation : FormNames.GameRestartConfirmation);
        if (answer == "Escape") _game.Back();
        else if (answer == "beside") _game.World.Tap(new Vector2(-9, -5));
        else _game.Tap(answer);
        _game.Run(1);
        Assert.Equal(state, State);
    }
}
