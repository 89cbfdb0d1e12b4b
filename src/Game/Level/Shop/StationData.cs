namespace Amberlyn.Level.Shop;

/// <summary>Classes that an entity in the table "Stations" can have.</summary>
public enum StationClass { UsableEntity, AutoworkEntity, DummyEntity, ReworkEntity, ReworkDummyEntity, InteractableEntity, ToolEntity }

/// <summary>Settings of an entity in its shop, from the table "Stations".</summary>
public sealed record StationData
{
    public const string Table = "Assets/Bundles/Data/Stations.json";

    public StationClass Class { get; init; }

    /// <summary>Index of the first copy, 0 or 1. Lessons use it to find the entity.</summary>
    public int FirstIndex { get; init; }

    /// <summary>Id of the entities that get this one's products, or of the station that a tool belongs to; empty: none.</summary>
    public string Target { get; init; } = "";

    public bool FillTargetsOnStart { get; init; }

    public IReadOnlyList<string> AvailableFirstProducts { get; init; } = [];
}
