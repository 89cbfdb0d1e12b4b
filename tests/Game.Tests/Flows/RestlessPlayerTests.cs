using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Startup;

namespace Amberlyn.Tests.Flows;

/// <summary>Plays real levels and maps, with all their windows, by pressing everything at random.</summary>
public sealed class RestlessPlayerTests
{
    [Theory]
    [InlineData("Game-City_1-13", 1)]
    [InlineData("Game-City_1-50", 2)]
    [InlineData("Game-City_2-30", 3)]
    [InlineData("Lobby-City_1-30", 4)]
    public void RandomPlayersNeverGetStuck(string name, int seed)
    {
        using var world = new TestWorld(seed: seed);
        Boot.Start(name);
        world.RunUntil(() => Boot.IsShown);
        var chance = new Chance(seed);
        var states = new HashSet<string>();
        for (var i = 0; i < 3000; i++)
        {
            Meddle(world, chance);
            if (i % 50 > 0) continue;
            world.Run(1);
            // On a busy computer, the game's time would pass before the next scene is loaded.
            world.RunUntil(static () => !Boot.IsLoading);
            if (Scenes.Active.GetAll<LocalSceneContext>().FirstOrDefault() is not { FSM: { IsRun: true } machine }) continue;
            states.Add(machine.CurrentState.Name);
            var instance = Locator.Resolve<IGameInstance>()!;
            // In these two states, time may stand still only during lessons, purchases and while the game shows why the level is lost.
            if (machine.CurrentState.Name is "GameMain" or "Main")
                Assert.True(instance.SmartPause == 0 || TutorialBehaviour.IsOpen || OutsideQuestion.IsOpen
                    || Locator.Resolve<GameSystem>()!.GameState == GameState.Lose, machine.CurrentState.Path);
            else if (machine.CurrentState.Parent!.Name is "Tutorial" or "Main") Assert.Contains(UIManager.GetContainer()!.Parent!.GetAll<Form>(), form => form.IsOpen);
            if (instance.CurrentContext == ContextId.Map && chance.Range(0, 4) == 0) ScreenFader.GoTo("Game");
        }
        // A random player also cancels purchases, which the log reports as errors.
        Problems.None(world.Errors.Where(error => !error.StartsWith("IAPService.OnPurchaseFailed", StringComparison.Ordinal)));
        Assert.InRange(states.Count, 4, 40);
    }

    private static void Meddle(TestWorld world, Chance chance)
    {
        if (chance.Range(0, 12) == 0) World.Input.Feed(new InputEvent(InputKind.Back));
        // Leave out buttons outside the visible area: a player cannot press them, and lessons do not block them.
        var buttons = Scenes.All.SelectMany(scene => scene.GetAll<Button>()).Where(button => World.Screen.WorldBox.Contains(button.Node.WorldBox.Centre)).ToList();
        if (buttons.Count > 0 && chance.Range(0, 3) == 0) world.Tap(chance.Pick(buttons).Node);
        else world.Tap(new Vector2(chance.Range(-9.5f, 9.5f), chance.Range(-5.3f, 5.3f)));
        world.Step(chance.Range(0, 0.1f));
    }
}
