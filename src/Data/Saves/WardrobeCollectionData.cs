namespace Amberlyn.Data.Saves;

public sealed class WardrobeCollectionData
{
    /// <summary>Garments that the player can make.</summary>
    public List<string> Recipes { get; set; } = [];

    public int CraftedCountByPlayer { get; set; }

    public OrderedDictionary<string, WardrobeCraftedData> Crafted { get; set; } = [];

    public int Fabrics { get; set; }

    /// <summary>Slots that the player has unlocked with fabrics for the current photo session.</summary>
    public List<GarmentType> OpenedGarments { get; set; } = [];

    public OrderedDictionary<GarmentType, string> EquippedGarments { get; set; } = [];
}

public sealed class WardrobeCraftedData
{
    public int UpgradeLevel { get; set; }

    public int FameLevel { get; set; }
}
