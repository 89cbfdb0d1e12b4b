namespace Amberlyn.Looks;

/// <summary>Place of a station or mannequin in its shop, in design pixels.</summary>
public sealed record Place
{
    private const float Bench = 860, Shelf = 1060, FirstDoor = 104, DoorWidth = 176;

    /// <summary>Horizontal position of each copy of the station or mannequin.</summary>
    public float[] X { get; init; } = [];

    /// <summary>Vertical position; null for the top of the bench.</summary>
    public float? Y { get; init; }

    public float Scale { get; init; } = 1;

    /// <summary>
    /// Index of the bench door behind which the station stands; null if it stands elsewhere. The door is open as long as the player has the station.
    /// </summary>
    public int? Door { get; init; }

    /// <summary>Position of each copy of the station or mannequin.</summary>
    public IEnumerable<Vector2> Points =>
        Door is { } door ? [new Vector2(FirstDoor + DoorWidth * door, Shelf)] : X.Select(x => new Vector2(x, Y ?? Bench));
}
