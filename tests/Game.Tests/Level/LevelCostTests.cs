using Amberlyn.Data;
using Amberlyn.Level.Customers;
using Amberlyn.Startup;

namespace Amberlyn.Tests.Level;

public sealed class LevelCostTests
{
    /// <summary>Allocated memory would have to be collected now and then, which players notice as a pause.</summary>
    [Fact]
    public void AFullShopAllocatesNothingAndNeedsFewDrawCalls()
    {
        using var world = new TestWorld();
        World.Screen.Resize(1280, 720);
        Boot.Start("Game-City_1-112");
        world.RunUntil(() =>
        {
            Painter.Paint(isComplete: false);
            return Boot.IsShown && Customers.Characters.Count(customer => customer.Navigation.State == CharacterState.WaitOrder) == 4;
        });
        Customers.StopCharacters();
        world.Run(3);
        Painter.Paint();
        // Measure few frames at a time: now and then a customer begins another movement, which allocates memory.
        Assert.Equal(0, Garbage.Of(5, static () =>
        {
            World.Step(1 / 60f);
            Painter.Paint();
        }));
        Assert.InRange(Painter.Paint().Calls.Count, 1, 4);
        Problems.None(world.Errors);
    }

    private static CharactersSystem Customers => Locator.Resolve<CharactersSystem>()!;
}
