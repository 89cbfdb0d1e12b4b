namespace Amberlyn.Level;

/// <summary>Marks a place where customers enter the shop, wait or leave.</summary>
public sealed class Waypoint : Component
{
    /// <summary>Kind of place, for example <see cref="Customers.CharactersNavigationSystem.Start"/>.</summary>
    public required string Id { get; init; }

    public Vector2 Position => Node.WorldPosition;
}

/// <summary>A waypoint, and whether a customer occupies it.</summary>
public sealed class PathInfo
{
    public required Waypoint Waypoint { get; set; }

    public bool IsBusy { get; set; }
}
