using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Level.Shop;
using Amberlyn.Startup;
namespace Amberlyn.Tests.Tutorials;
public sealed class AuditRules
{
    [Theory]
    [InlineData("Game-City_1-20", "Steamer")]
    [InlineData("Game-City_1-103", "Makeup")]
    [InlineData("Game-City_1-DROP", "")]
    [InlineData("Game-City_1-BREAK", "")]
    public void Rules(string open, string group)
    {
        open = open.Replace("DROP", Environment.GetEnvironmentVariable("DROP")).Replace("BREAK", Environment.GetEnvironmentVariable("BREAK"));
        foreach (var size in new Vector2[] { new(800, 600), new(1920, 1080) })
        {
            using var world = new TestWorld();
            Boot.Start(open);
            using var loaded = MessageRouter.Subscribe<LevelStartMessage>(_ => { });
            world.RunUntil(() => { Locator.Resolve<IPlayerSaves>()?.Data?.Common.Tutorial.CompletedTutorials.RemoveAll(id => id.StartsWith("Game_Lose") || id.StartsWith("Game_Steamer") || id.StartsWith("Game_Drop") || id == "Game_MakeupBroken"); return Boot.IsShown; });
            World.Screen.Resize(size.X, size.Y);
            world.Run(group == "" ? 4 : 14);
            if (group != "") MessageRouter.Publish(new EntityBrokenMessage(Locator.Resolve<GameSceneSystem>()!.Entities.First(it => it.Data.Group == group)));
            world.Run(4);
            world.RunUntil(() => { Painter.Paint(isComplete: false); return !World.Content.IsPainting; }, static () => 0);
            Shot.Save(Path.Combine(Environment.GetEnvironmentVariable("OUT")!, $"{open}-{size.X}.png"));
        }
    }
}
