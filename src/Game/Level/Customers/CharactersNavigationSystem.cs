namespace Amberlyn.Level.Customers;

/// <summary>Knows the places of the shop, by the ways that they belong to, and hands out those that are free.</summary>
public sealed class CharactersNavigationSystem : IDisposableService
{
    /// <summary>Where customers come in, wait (one alone in the middle), and leave.</summary>
    public const string Start = "SceneStart", Places = "ScenePoint", Centre = "ScenePointCenter", Goal = "SceneGoal";

    private readonly Dictionary<string, List<PathInfo>> _paths = [];

    /// <summary>Once the shop stands.</summary>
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
