using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Level.Boosters;
using Amberlyn.Level.Shop;
using Amberlyn.Level.Ui;
using Amberlyn.Startup;

namespace Amberlyn.Tests.Level;

/// <summary>Taps everything on the screen in random sequence and at random speed, as a small child does.</summary>
public sealed class WildTapsTests
{
    [Theory]
    [InlineData("City_1-29")]
    [InlineData("City_1-58")]
    [InlineData("City_1-88")]
    [InlineData("City_1-118")]
    [InlineData("City_2-26")]
    [InlineData("City_2-52")]
    [InlineData("City_2-80")]
    public void RandomTapsCauseNoErrors(string place)
    {
        using var world = new TestWorld();
        Boot.Start("Game-" + place);
        world.RunUntil(() => Boot.IsShown);
        world.Run(5);
        var (chance, level) = (new Chance(7), Locator.Resolve<GameSystem>()!);
        foreach (var id in new[] { Consts.Boosters.SuperIron, Consts.Boosters.ExtraCoins, Consts.Boosters.SkipWorktime }) level.ApplyBooster(id);
        Locator.Resolve<IBoostersProvider>()!.AddAvailableBooster(Consts.Boosters.Macaron, 9);
        for (var taps = 0; taps < 400 && level.GameState == GameState.Play; taps++)
        {
            var things = Scenes.FindAll<SceneEntity>().Where(static station => station.Trigger is { Enabled: true }).Select(static station => station.Trigger!.WorldBox.Centre)
                .Concat(Scenes.FindAll<UIBubbleItem>().Select(static order => order.Node.WorldBox.Centre))
                .Concat(Scenes.FindAll<UIBoosterItem>().Select(static tile => tile.Node.WorldBox.Centre)).ToArray();
            world.Tap(chance.Pick(things));
            world.Run(chance.Range(0f, 0.5f));
        }
        Problems.None(world.Errors);
    }
}
