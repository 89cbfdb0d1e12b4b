namespace Amberlyn.CityMap.Shops;

/// <summary>Sends people to a shop and home again.</summary>
public sealed class ShopClientsController : Component
{
    private const float SpawnIntervalMin = 6, SpawnIntervalMax = 14;

    /// <summary>Along the far edge of the path, from and to both sides.</summary>
    private static readonly IReadOnlyList<ShopClientWaypoint>[] Trajectories =
    [
        [At(-600, -4), At(-420, 24), At(-240, 54), At(-120, 40, 7), At(0, 26), At(0, -8)],
        [At(700, -10), At(420, -62), At(262, -36), At(150, 30), At(110, 38, 6), At(0, 26), At(0, -8)],
        [At(0, -8), At(0, 26), At(-80, 44, 5), At(-240, 54), At(-420, 24), At(-600, -4)],
        [At(0, -8), At(0, 26), At(80, 34, 4), At(150, 30), At(262, -36), At(420, -62), At(700, -10)],
        [At(-600, -4), At(-420, 24), At(-240, 54), At(-120, 40, 6), At(110, 40, 4), At(150, 30), At(262, -36), At(420, -62), At(700, -10)],
    ];

    private Tween? _spawning;

    /// <summary>Who comes here: somebody, and which of their clothes.</summary>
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
        var (name, outfit) = World.Chance.Pick(Clients);
        var client = ShopClientView.Create(name, outfit);
        Node.Add(client);
        client.SetTrajectory(trajectory);
        StartSpawningPeople();
    }

    /// <summary>In pixels from the shop's ground point, y downwards.</summary>
    private static ShopClientWaypoint At(float x, float y, float stopPause = 0) => new(new Vector2(x, -y) / Screen.PixelsPerUnit, stopPause);
}
