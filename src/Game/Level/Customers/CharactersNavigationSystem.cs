namespace Amberlyn.Level.Customers;

/// <summary>Knows the waypoints of the shop by their kinds, and finds free ones.</summary>
public sealed class CharactersNavigationSystem : IDisposableService
{
    /// <summary>Kinds of waypoints: where customers come in, where they wait, where a single customer waits, and where they leave.</summary>
    public const string Start = "SceneStart", Places = "ScenePoint", Centre = "ScenePointCenter", Goal = "SceneGoal";

    private readonly Dictionary<string, List<PathInfo>> _paths = [];

    /// <summary>Collects the waypoints of the shop, which must exist already.</summary>
    public void Init()
    {
        foreach (var waypoint in IdentityManager.GetIdentity("Navigation", "Path")!.Node.GetAll<Waypoint>())
            _paths.GetOrAddValue(waypoint.Id).Add(new PathInfo { Waypoint = waypoint });
    }

    public PathInfo? GetFreePath(string pathId) => GetPaths(pathId)?.Find(static path => !path.IsBusy);

    public List<PathInfo>? GetPaths(string pathId)
    {
        if (_paths.TryGetValue(pathId, out var paths)) return paths;
        Log.Error($"Path with id not exists: {pathId}");
        return null;
    }
}
