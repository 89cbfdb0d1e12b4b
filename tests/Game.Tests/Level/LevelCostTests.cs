using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Level.Customers;

namespace Amberlyn.Tests.Level;

public sealed class LevelCostTests
{
    /// <summary>Whoever plays for hours must not notice it.</summary>
    [Fact]
    public void AFullShopCostsNoMemoryAndFewDrawCalls()
    {
        using var game = new PlayedGame("Game-City_1-112");
        var customers = Locator.Resolve<CharactersSystem>()!;
        game.Until(() => customers.Characters.Count(customer => customer.Navigation.State == CharacterState.WaitOrder) == 4);
        customers.StopCharacters();
        game.Run(3);
        Assert.Equal(0, Garbage.Of(20, static () =>
        {
            World.Step(1 / 60f);
            Painter.Paint();
        }));
        Assert.InRange(Painter.Paint().Calls.Count, 1, 12);
    }
}
