using Amberlyn.Data.Progress;

namespace Amberlyn.CityMap;

/// <summary>Holds the parts of a city's picture and the positions of its pins on the path that runs through them.</summary>
public sealed class CityView : Component
{
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;

    public required IReadOnlyList<Node> Parts { get; init; }

    /// <summary>Parents of the pins. The first one is for the level with number 1.</summary>
    public IReadOnlyList<Node> LevelPivots { get; private set; } = [];

    /// <summary>Width of the city in units.</summary>
    public float Width => Parts.Count * Consts.Map.PartTextureSize.X / Screen.PixelsPerUnit;

    /// <summary>
    /// Returns the drawing order of a thing that stands at this height of the world, in units: things further down cover those further up.
    /// </summary>
    public static int OrderAt(float ground) => -(int)(ground * 10);

    /// <summary>
    /// Returns the position in units of a point in a part of the city's picture. The point is given in pixels from the part's upper left corner.
    /// </summary>
    public Vector2 Place(int part, float x, float y) =>
        new((part * Consts.Map.PartTextureSize.X + x) / Screen.PixelsPerUnit - Width / 2, Stage.Point(0, y).Y);

    protected override void OnWake()
    {
        LevelPivots = [.. _mapDataProvider.GetCurrentSegments(_gameInstance.CurrentCity).Index().SelectMany(street =>
            Street.Pins(street.Item.Levels.Count)
                .Select(pin => new Node("Pivot") { Position = Place(street.Index * Street.Parts + pin.Part, pin.X, pin.Y) }))];
        Node.Add([.. LevelPivots]);
    }
}
