namespace Amberlyn.CityMap.Shops;

/// <summary>Lets visitors walk to a shop and home again.</summary>
public sealed class ShopClientsController : Component
{
    private const float SpawnIntervalMin = 6, SpawnIntervalMax = 14;

    /// <summary>
    /// Points on the visitors' ways, which lead over the lawn or around the house. On the path in front of the shop, the pins would hide the
    /// visitors.
    /// </summary>
    private static readonly ShopClientWaypoint Lawn = At(-430, -96), BehindHouse = At(-150, -90), Corner = At(-236, -70),
        Pots = At(-232, 8), Step = At(0, 26), Inside = At(0, -8);

    private static readonly IReadOnlyList<ShopClientWaypoint>[] Trajectories =
    [
        [Lawn, Corner, Pots, At(-120, 32, 7), Step, Inside],
        [BehindHouse, Corner, Pots, At(-80, 36, 5), Step, Inside],
        [Inside, Step, At(-90, 36, 5), Pots, Corner, Lawn],
        [Inside, Step, At(44, 34, 4), Pots, Corner, BehindHouse],
        [Lawn, Corner, Pots, At(-120, 32, 6), At(44, 34, 4), Pots, Corner, BehindHouse],
    ];

    /// <summary>Visitors that have come before. They are used again because creating one takes so long that scrolling would stutter.</summary>
    private readonly Dictionary<(string, int), ShopClientView> _known = [];

    private Tween? _spawning;
    private (string Name, int Outfit) _last;

    /// <summary>Names and outfits of the people who may come here.</summary>
    public required IReadOnlyList<(string Name, int Outfit)> Clients { get; init; }

    public void StartSpawningPeople()
    {
        StopSpawningPeople();
        _spawning = Node.After(World.Chance.Range(SpawnIntervalMin, SpawnIntervalMax), CreateHuman);
    }

    public void StopSpawningPeople() => _spawning?.Kill();

    public void CreateHuman()
    {
        var trajectory = World.Chance.Pick(Trajectories);
        // Never choose the last visitor again: she may still be seen leaving while she comes back by another way.
        var who = _last = World.Chance.Pick([.. Clients.Where(client => client != _last)]);
        if (!_known.TryGetValue(who, out var client)) Node.Add(_known[who] = client = ShopClientView.Create(who.Name, who.Outfit));
        if (!client.IsWalking) client.SetTrajectory(trajectory);
        StartSpawningPeople();
    }

    /// <summary>Creates a waypoint. Its position is given in pixels from the shop's ground point, y downwards.</summary>
    private static ShopClientWaypoint At(float x, float y, float stopPause = 0) => new(new Vector2(x, -y) / Screen.PixelsPerUnit, stopPause);
}
