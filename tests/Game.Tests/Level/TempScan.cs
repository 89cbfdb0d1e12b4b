using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Startup;
namespace Amberlyn.Tests.Level;
public sealed class TempScan
{
    [Fact]
    public void Scan()
    {
        var places = Environment.GetEnvironmentVariable("PLACES")!.Split(' ');
        var file = Environment.GetEnvironmentVariable("OUT")!;
        foreach (var place in places)
        {
            string text;
            try
            {
                using var world = new TestWorld();
                Boot.Start("Game-" + place);
                world.RunUntil(() => Boot.IsShown);
                var started = World.Clock.RealTime;
                new TapPlayer(world).Play(500);
                var level = Locator.Resolve<GameSystem>()!;
                var target = level.LevelParametersData.Target;
                text = $"{place} {level.GameState} {target.Type} {level.GetTargetReached(target)}/{target.Count}/{target.MaxCount} coins {level.GameCoins} served {level.CharactersOrderSuccess} failed {level.CharactersOrderFailed} of {level.CharactersCreated} {level.LevelParametersData.Condition.Type} {level.LevelParametersData.Condition.Count} lose {level.LevelParametersData.LoseCondition.Type} by {level.CurrentLevelLoseCondition} in {World.Clock.RealTime - started:0}s errors {string.Join(" | ", world.Errors.Distinct().Take(3)).Replace('\n', ' ')}";
            }
            catch (Exception e) { text = $"{place} CRASH {e.Message.Split('\n')[0]}"; }
            File.AppendAllText(file, text + "\n");
        }
    }
}
