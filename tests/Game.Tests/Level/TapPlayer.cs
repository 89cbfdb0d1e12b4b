using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Level;
using Amberlyn.Level.Customers;
using Amberlyn.Level.Shop;
using Amberlyn.Level.Ui;
using Amberlyn.Progress;

namespace Amberlyn.Tests.Level;

/// <summary>Plays the running level as people do: looks at the shop a few times a second and taps what helps the most impatient customer.</summary>
internal sealed class TapPlayer(TestWorld world)
{
    /// <summary>Seconds from one tap to the next.</summary>
    private const double Pace = 0.3;

    private static GameSceneSystem Shop => Locator.Resolve<GameSceneSystem>()!;

    private static GameSystem Level => Locator.Resolve<GameSystem>()!;

    private static IReadOnlyDictionary<string, OrderData> Orders => Locator.Resolve<ILevelDataProvider>()!.GetDeclaredOrders(City);

    private static string City => Locator.Resolve<IGameInstance>()!.CurrentCity;

    private static IEnumerable<SceneEntity> Stations => Shop.Entities;

    /// <summary>Until the level has ended, or the player gives up.</summary>
    public void Play(double seconds = 400)
    {
        for (var end = World.Clock.RealTime + seconds; Level.GameState == GameState.Play && World.Clock.RealTime < end;)
        {
            if (TutorialBehaviour.IsOpen) world.Tap(FindLesson());
            else if (Scenes.FindAll<FormGamePause>().Any(static window => window.State == FormState.Opened)) world.Tap("Continue");
            else if (Choose() is { } next) world.Tap(next.Trigger!.WorldBox.Centre);
            world.Run(Pace);
        }
    }

    /// <summary>Where the finger of a lesson points; what only explains is tapped away.</summary>
    public static Vector2 FindLesson()
    {
        var overlay = Scenes.FindAll<Form>().First(form => form.Node.Name == FormNames.Tutorial).Node.Find("overlay")!;
        var pointed = overlay.Children.FirstOrDefault(part => part is { Active: true, Name: "finger" or "frame" });
        return pointed?.WorldBox.Centre ?? Vector2.Zero;
    }

    /// <summary>What to tap next, if anything.</summary>
    private static SceneEntity? Choose()
    {
        var wishes = Wishes().ToList();
        if (Mannequins().FirstOrDefault(pile => wishes.Contains(pile.OrderId)) is { } ready) return ready;
        if (Stations.FirstOrDefault(CanBeTaken) is { } done) return done;
        var (piles, held) = (Mannequins().Where(pile => pile.Products.Count > 0).ToList(), Stations.Where(IsHeld).SelectMany(station => station.AvailableProducts).ToList());
        foreach (var wish in wishes)
        {
            var order = Orders[wish];
            var products = order.Layers.SelectMany(layer => layer.Products).ToList();
            var pile = piles.Find(pile => pile.Products.TrueForAll(products.Contains) && OrderValidator.CanConsumeLayer(order.Layers, pile.Products));
            if (pile is not null) piles.Remove(pile);
            foreach (var product in products.Where(product => pile?.Products.Contains(product) != true))
            {
                // Somebody works on it: the rest goes on top.
                if (held.Remove(product)) break;
                if (Make(product, pile) is { } maker) return maker;
                break;
            }
        }
        return PassOn(wishes);
    }

    /// <summary>All that waiting customers want, the least patient first.</summary>
    private static IEnumerable<string> Wishes() =>
        from customer in Locator.Resolve<CharactersSystem>()!.Characters
        where customer.Navigation.State == CharacterState.WaitOrder
        orderby customer.Progress
        from order in customer.Orders
        select order;

    /// <summary>In the order in which stations fill them.</summary>
    private static IEnumerable<SceneEntity> Mannequins() => Shop.DummyEntities.Where(dummy => dummy.IsDummy && !dummy.HasTarget).OrderBy(dummy => dummy.Identity.Index);

    private static bool IsHeld(SceneEntity station) => station is ReworkEntity { IsDummy: false } or DummyEntity { HasTarget: true };

    private static bool CanBeTaken(SceneEntity station) => station.CurrentStateName == "Danger" &&
        (station is not ReworkEntity { HasTarget: true } steamer || TargetFor(steamer, steamer.ProductId!) is not null);

    private static SceneEntity? TargetFor(SceneEntity station, string product) =>
        GameUtility.GetTargetEntityForProduct(station.TargetGroup, station.TargetId, product)?.EntityComponent;

    /// <summary>Who makes the piece, if it will get where it is wanted.</summary>
    private static SceneEntity? Make(string product, SceneEntity? pile)
    {
        var maker = Stations.FirstOrDefault(station => station is UsableEntity or InteractableEntity { CurrentStateName: "Idle" } && station.AvailableProducts.Contains(product));
        if (maker is null or InteractableEntity) return maker;
        var target = TargetFor(maker, product);
        // On an empty mannequin a new pile begins, whatever waits on the others.
        return target is null || target.IsDummy && !target.HasTarget && target != pile && target.Products.Count > 0 ? null : maker;
    }

    /// <summary>What was made aside goes on when it is as the order wants it.</summary>
    private static SceneEntity? PassOn(List<string> wishes) => Stations.FirstOrDefault(aside => aside is DummyEntity { HasTarget: true, OrderId.Length: > 0 } &&
        TargetFor(aside, aside.OrderId) is not null && wishes.Exists(wish => Orders[wish].Layers.SelectMany(layer => layer.Products).Intersect(MadeAside(aside)).All(aside.Products.Contains)));

    private static IEnumerable<string> MadeAside(SceneEntity aside) =>
        Stations.Where(station => station.TargetId == aside.Identity.Id).SelectMany(station => station.AvailableProducts);
}
