using Amberlyn.Data;
using Amberlyn.Data.Balance;
using Amberlyn.Data.Progress;
using Amberlyn.Level;
using Amberlyn.Level.Customers;
using Amberlyn.Level.Shop;
using Amberlyn.Looks;

namespace Amberlyn.Tests.Level;

/// <summary>
/// Tests when customers come and where they wait. The shop has three places, and a centre place for customers whom the level lets in one by one.
/// </summary>
public sealed class CustomerStreamTests : IDisposable
{
    private readonly LoadedGame _game = new();
    private readonly CharactersSystem _customers = TestGame.Replace(new CharactersSystem());
    private readonly GameSystem _level = TestGame.Replace(new GameSystem());
    private LevelParametersData _parameters = new() { Condition = new() { Type = LevelConditionType.None }, IntervalCharacters = new Range<float>(1, 1) };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void FirstCustomersComeOneByOneToTheCentrePlace()
    {
        _parameters = _parameters with { CreateCharactersSequence = [1, 1, 0] };
        Open();
        Assert.Equal([], Run(1.9));
        Assert.Equal(["Middle"], Run(5));
        Leave();
        Assert.Equal(["Middle"], Run(5));
        Leave();
        Assert.Equal(["Left", "Centre", "Right"], Run(5));
        // The next customer is overdue, and comes as soon as a place is free.
        _customers.Characters[1].ForceMoveToGoal(keepOrderState: true);
        _game.World.RunUntil(() => _customers.Characters.Count == 2);
        Assert.Equal(["Centre"], Run(1.5));
    }

    [Fact]
    public void FriendsComeTogetherAndTheNextOnesWhenTheShopIsEmpty()
    {
        _parameters = _parameters with { CreateCharactersSequence = [0, 2, 0, 2] };
        Open();
        Assert.Equal(["Left", "Centre"], Run(6));
        _customers.Characters[0].ForceMoveToGoal(keepOrderState: true);
        Assert.Equal([], Run(5));
        Leave();
        Assert.Equal(["Left", "Centre"], Run(6));
    }

    [Fact]
    public void ArrivalsStopAtTheLevelsNumberOfCustomers()
    {
        _parameters = _parameters with { Condition = new() { Type = LevelConditionType.Characters, Count = 2 }, MaxCharactersOnScene = 1 };
        Open(firstInterval: 5);
        Assert.Equal([], Run(2.9));
        Assert.Equal(["Left"], Run(5));
        Leave();
        Assert.Equal(["Left"], Run(5));
        Leave();
        Assert.Equal([], Run(5));
    }

    private void Open(float? firstInterval = null)
    {
        PicturePaths.Register();
        IReadOnlyList<LevelOrderData> script = firstInterval is { } interval ? [new() { Interval = interval }] : [];
        TestGame.Replace(StandIn.For<ILevelDataProvider>(("GetLevelParameters", _ => _parameters), ("GetLevelOrders", _ => script),
            ("GetDeclaredOrders", _ => new Dictionary<string, OrderData>()), ("GetLevelOrdersWeights", _ => new Dictionary<string, int>())));
        TestGame.Replace(new ViewPlacementSystem());
        TestGame.Replace(new CharacterOrdersSystem());
        var ways = TestGame.Replace(new CharactersNavigationSystem());
        var scene = Scenes.Create("Game").Add(new Node("Customers").With(new Identity("Layer", "Characters")), new Node("Ways").With(new Identity("Navigation", "Path"))
            .Add(Place("Door", "SceneStart", -3), Place("Out", "SceneGoal", -3), Place("Middle", "ScenePointCenter", 0.5f), Place("Left", "ScenePoint", -1), Place("Centre", "ScenePoint", 0), Place("Right", "ScenePoint", 1)));
        _level.Awake();
        _level.Init();
        _customers.Awake();
        ways.Init();
        scene.Run(_customers.Init);
        _game.World.Run(0.1);
        _customers.StartCharacters();
    }

    private static Node Place(string name, string way, float x) => new Node(name) { Position = new Vector2(x, 0) }.With(new Waypoint { Id = way });

    /// <summary>Runs the level for some seconds. Returns the places of the customers who have come in that time.</summary>
    private string[] Run(double seconds)
    {
        var before = _customers.Characters.ToArray();
        for (; seconds > 0; seconds -= 1 / 60.0)
        {
            _game.World.Step();
            _customers.Update();
        }
        return [.. _customers.Characters.Except(before).Select(PlaceOf)];
    }

    private static string PlaceOf(Character customer) =>
        Scenes.FindAll<Waypoint>().Where(place => place.Id.StartsWith("ScenePoint")).MinBy(place => Vector2.Distance(place.Position, customer.Node.WorldPosition))!.Node.Name;

    private void Leave()
    {
        _customers.ForceMoveToGoalCharacters(keepOrderState: true);
        _game.World.RunUntil(() => _customers.Characters.Count == 0);
    }
}
