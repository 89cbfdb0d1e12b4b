using Amberlyn.Level.BusyShop;
using Amberlyn.Looks;

namespace Amberlyn.Tests.Level;

public sealed class BusyShopTests
{
    private static readonly Vector2 PauseButton = new(1844, 69);

    [Fact]
    public void AFullShopStaysWithinItsMeans()
    {
        using var world = new TestWorld();
        Scenes.Create("Game").Add(BusyShop.Create());
        for (var i = 0; i < 60; i++)
        {
            world.Step();
            Painter.Paint();
        }
        Assert.Equal(0, Garbage.Of(20, static () =>
        {
            World.Step(1 / 60f);
            Painter.Paint();
        }));
        Assert.InRange(Painter.Paint().Calls.Count, 1, 12);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void WhoComesInIsSomebodyAndNoPieceOfClothing()
    {
        using var world = new TestWorld();
        Assert.Equal(World.Content.Read<Dictionary<string, object>>("Figures/People.json")!.Keys, People.Names);
    }

    [Fact]
    public void ServesWhoeverWantsWhatIsTapped()
    {
        using var world = new TestWorld();
        Scenes.Create("Game").Add(BusyShop.Create());
        world.Run(0.5);
        var goods = Scenes.FindAll<Goods>().ToArray();
        // Nobody is served from an empty place, everybody from a full one, and new customers come for as long as the shop is open.
        for (var second = 0; second < 120; second++)
        {
            world.Tap(goods[second % goods.Length].Node);
            world.Run(1);
        }
        var earned = int.Parse(Scenes.Active.GetAll<Label>().First().Text.Split('/')[0]);
        Assert.InRange(earned, 1000, 6000);
        Assert.InRange(Scenes.FindAll<Guest>().Count(guest => guest.Stay == Stay.Waiting), 1, 4);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void PausesAndGoesOn()
    {
        using var world = new TestWorld();
        Scenes.Create("Game").Add(BusyShop.Create());
        world.Run(0.1);
        Click(PauseButton);
        world.Run(0.5);
        var (time, window) = (World.Clock.Time, Scenes.Active.FindDeep("Pause")!);
        Assert.True(window.Active);
        world.Run(0.5);
        Assert.Equal(time, World.Clock.Time);
        Click(World.Screen.ToWindow(window.FindDeep("close")!.WorldPosition));
        world.Run(0.5);
        Assert.False(window.Active);
        Assert.True(World.Clock.Time > time);

        static void Click(Vector2 place)
        {
            World.Input.Feed(new InputEvent(InputKind.Down, place));
            World.Input.Feed(new InputEvent(InputKind.Up, place));
        }
    }
}
