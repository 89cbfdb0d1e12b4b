using Amberlyn.Progress;

namespace Amberlyn.CityMap;

/// <summary>The picture of a city: parts side by side, and the places of its pins along the path that runs through all of them.</summary>
public sealed class CityView : Component
{
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;

    public required IReadOnlyList<Node> Parts { get; init; }

    /// <summary>By the level's number in the city, which begins at 1.</summary>
    public IReadOnlyList<Node> LevelPivots { get; private set; } = [];

    /// <summary>In units.</summary>
    public float Width => Parts.Count * Consts.Map.PartTextureSize.X / Screen.PixelsPerUnit;

    /// <summary>What stands nearer is drawn above what stands further back.</summary>
    public static int OrderAt(float ground) => -(int)(ground * 10);

    /// <summary>From a point of one of the parts, in pixels from its upper left corner.</summary>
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
