namespace Amberlyn.CityMap;

/// <summary>The pin of one level on the city map.</summary>
public class MapLevel : Component
{
    public int SegmentIndex { get; init; }

    public int Index { get; init; }

    /// <summary>The tier that a tap plays.</summary>
    public int TierIndex { get; set; }

    /// <summary>A level that is won and can be played again for a prize.</summary>
    public bool HasBonusLevel { get; set; }
}
