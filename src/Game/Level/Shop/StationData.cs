namespace Amberlyn.Level.Shop;

/// <summary>The class that an entity is.</summary>
public enum StationClass { UsableEntity, AutoworkEntity, DummyEntity, ReworkEntity, ReworkDummyEntity, InteractableEntity, ToolEntity }

/// <summary>What an entity does in its shop, from the table "Stations".</summary>
public sealed record StationData
{
    public const string Table = "Assets/Bundles/Data/Stations.json";

    public StationClass Class { get; init; }

    /// <summary>The number of the first copy: lessons find them by it.</summary>
    public int FirstIndex { get; init; }

    /// <summary>Who gets its products.</summary>
    public string Target { get; init; } = "";

    public bool FillTargetsOnStart { get; init; }

    public IReadOnlyList<string> AvailableFirstProducts { get; init; } = [];
}
