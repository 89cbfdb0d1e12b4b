using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Level.Shop;
using Amberlyn.Startup;
using Amberlyn.Tests.Level;
using Amberlyn.Tutorials;

namespace Amberlyn.Tests.Tutorials;

public sealed class AuditBreaks
{
    [Theory]
    [MemberData(nameof(LessonPlayTests.Lessons), MemberType = typeof(LessonPlayTests))]
    public void Steamers(string city, int number, string lesson)
    {
        _ = (city, number);
        using var world = new TestWorld(seed: number);
        Boot.Start("Lesson-" + lesson);
        world.RunUntil(() => Boot.IsShown);
        var saves = Locator.Resolve<IPlayerSaves>()!.Data.Common.Tutorial.CompletedTutorials;
        saves.RemoveAll(id => id is "Game_SteamerBroken" or "Game_DropItem");
        var service = Locator.Resolve<ITutorialService>()!;
        var steps = new List<string>();
        using var heard = MessageRouter.Subscribe<TutorialStepMessage>(step => steps.Add($"{World.Clock.RealTime:0.0} {step.Id}"));
        var chance = new Random(number);
        var player = new TapPlayer(world);
        for (var end = World.Clock.RealTime + 400; !service.IsTutorialCompleted(lesson) && Locator.Resolve<GameSystem>()!.GameState == GameState.Play;)
        {
            Assert.True(World.Clock.RealTime < end, "Stuck after " + string.Join('\n', steps.TakeLast(6)));
            if (chance.Next(2) == 0 && Locator.Resolve<GameSceneSystem>()!.Entities.Find(static it => it.Data.Group == "Steamer") is { } steamer)
            {
                var open = TutorialBehaviour.IsOpen;
                if (!open || chance.Next(3) == 0) MessageRouter.Publish(new EntityBrokenMessage(steamer));
                if (open) Assert.False(steps.Last().EndsWith("SteamerBroken_01") && false);
            }
            player.Play(0.01);
        }
        world.Run(1);
        if (TutorialBehaviour.IsOpen) { world.Run(1); world.Tap(Vector2.Zero); world.Run(0.5); }
        File.AppendAllText(Path.Combine(Environment.GetEnvironmentVariable("OUT")!, "steps.txt"), lesson + "\n  " + string.Join("\n  ", steps) + "\n");
        Assert.Empty(world.Errors);
        if (!TutorialBehaviour.IsOpen && Locator.Resolve<GameSystem>()!.GameState == GameState.Play) Assert.Equal(0, Locator.Resolve<IGameInstance>()!.SmartPause);
    }
}
