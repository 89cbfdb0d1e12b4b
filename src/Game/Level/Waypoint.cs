namespace Amberlyn.Level;

/// <summary>A point of a way that customers walk.</summary>
public sealed class Waypoint : Component
{
    /// <summary>The way that it belongs to.</summary>
    public required string Id { get; init; }

    public Vector2 Position => Node.WorldPosition;
}

/// <summary>A point of a way, and whether a customer has taken it.</summary>
public sealed class PathInfo
{
    public required Waypoint Waypoint { get; set; }

    public bool IsBusy { get; set; }
}
