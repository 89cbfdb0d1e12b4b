using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Level.Customers;
using Amberlyn.Level.Shop;
using Amberlyn.Startup;

namespace Amberlyn.Tests.Level.Shop;

/// <summary>A level that runs as in the game and never ends. Customers come when the test wants them, with endless patience.</summary>
public sealed class BusyLevel : IDisposable
{
    /// <param name="level">For example "City_1-30".</param>
    public BusyLevel(string level)
    {
        Boot.Start("Game-" + level);
        World.RunUntil(() => Boot.IsShown && Customers.IsStarted);
        Customers.StopCharacters();
        (Rules.TargetCharacters, Rules.TargetCharacterOrderUsed, Rules.StopTimer) = (999, 999, true);
    }

    /// <summary>The last level of each shop, in which the player has all stations.</summary>
    public static TheoryData<string> FullShops => ["City_1-30", "City_1-60", "City_1-90", "City_1-120", "City_2-26", "City_2-52", "City_2-80"];

    public TestWorld World { get; } = new();

    public GameSceneSystem Shop => Locator.Resolve<GameSceneSystem>()!;

    public GameSystem Rules => Locator.Resolve<GameSystem>()!;

    private static CharactersSystem Customers => Locator.Resolve<CharactersSystem>()!;

    /// <summary>Lets a customer with these orders come in, and waits until she is at her place.</summary>
    public Character Bring(params IEnumerable<string> orders)
    {
        var customer = Customers.CreateCharacters(1).Single();
        customer.SetupOrders(orders, disableCharactersProgress: true, disableCharactersLeaving: true);
        World.RunUntil(() => customer.Navigation.State == CharacterState.WaitOrder);
        World.Run(1);
        return customer;
    }

    public void WaitForEverybodyToLeave() => World.RunUntil(() => Customers.Characters.Count == 0);

    public void Tap(SceneEntity entity) => World.Tap(entity.Trigger!.WorldBox.Centre);

    public void Dispose() => World.Dispose();
}
