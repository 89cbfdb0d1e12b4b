namespace Amberlyn.Looks;

/// <summary>Where a thing of a shop stands, and so does what one puts on it: in the measures of the design.</summary>
public sealed record Place
{
    private const float Bench = 860, Shelf = 1060, FirstDoor = 104, DoorWidth = 176;

    /// <summary>One for each copy.</summary>
    public float[] X { get; init; } = [];

    /// <summary>Unless it is the bench's own.</summary>
    public float? Y { get; init; }

    public float Scale { get; init; } = 1;

    /// <summary>It stands behind this door in the front of the bench, which is open as long as the player has the thing.</summary>
    public int? Door { get; init; }

    /// <summary>For each copy.</summary>
    public IEnumerable<Vector2> Points =>
        Door is { } door ? [new Vector2(FirstDoor + DoorWidth * door, Shelf)] : X.Select(x => new Vector2(x, Y ?? Bench));
}
