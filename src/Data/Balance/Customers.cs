namespace Amberlyn.Data.Balance;

/// <summary>Describes the bodies, hair and garments of customers. Nothing uses it yet.</summary>
public sealed record CharacterData
{
    public CharAppearanceData Appearance { get; init; } = new();

    public IReadOnlyDictionary<string, CharDeclarationData> Declarations { get; init; } = new Dictionary<string, CharDeclarationData>();

    public IReadOnlyDictionary<string, CharEquipmentData> Equipments { get; init; } = new Dictionary<string, CharEquipmentData>();
}

public sealed record CharAppearanceData
{
    public IReadOnlyDictionary<string, CharDeclarationData> Declarations { get; init; } = new Dictionary<string, CharDeclarationData>();

    public IReadOnlyDictionary<string, CharRaceEquipmentData> Races { get; init; } = new Dictionary<string, CharRaceEquipmentData>();

    /// <summary>Slots that are tinted in the colour of the skin.</summary>
    public CharColorData Skin { get; init; } = new();

    /// <summary>Slots that are tinted in the colour of the hair.</summary>
    public CharColorData Hairs { get; init; } = new();
}

public sealed record CharDeclarationData
{
    public bool DefaultEquipable { get; init; }

    public bool SimpleAnimations { get; init; }

    public IReadOnlyList<string> Defaults { get; init; } = [];

    public IReadOnlyDictionary<string, CharSlotDeclarationData> Items { get; init; } = new Dictionary<string, CharSlotDeclarationData>();
}

public sealed record CharSlotDeclarationData
{
    public CharacterEquipMode Mode { get; init; }

    public string Slot { get; init; } = "";

    public string Skin { get; init; } = "default";

    public string Attachment { get; init; } = "";
}

public sealed record CharRaceEquipmentData
{
    public string SkinColor { get; init; } = "";

    public IReadOnlyList<string> HairColors { get; init; } = [];

    public IReadOnlyDictionary<string, CharEquipmentData> Equipments { get; init; } = new Dictionary<string, CharEquipmentData>();
}

public sealed record CharEquipmentData
{
    /// <summary>Id of the <see cref="CharDeclarationData"/> whose slots this garment fills.</summary>
    public string Declaration { get; init; } = "";

    public IReadOnlyDictionary<string, string> Resources { get; init; } = new Dictionary<string, string>();
}

public sealed record CharColorData
{
    public IReadOnlyList<CharColorItemData> Items { get; init; } = [];
}

public sealed record CharColorItemData
{
    public CharacterEquipMode Mode { get; init; }

    public string Slot { get; init; } = "";
}

/// <summary>Lists the animations of customers. All other properties describe clothes for <c>PawnView2</c>, which nothing uses yet.</summary>
public sealed record PawnData
{
    public IReadOnlyDictionary<string, IReadOnlyList<PawnDefaultData>> Defaults { get; init; } =
        new Dictionary<string, IReadOnlyList<PawnDefaultData>>();

    /// <summary>Id of the <see cref="PawnDeclarationData"/> for each view of a product.</summary>
    public IReadOnlyDictionary<string, string> Products { get; init; } = new Dictionary<string, string>();

    public IReadOnlyDictionary<string, PawnDeclarationData> Declarations { get; init; } = new Dictionary<string, PawnDeclarationData>();

    public IReadOnlyList<PawnAnimationData> Animations { get; init; } = [];
}

public sealed record PawnDefaultData
{
    public string Id { get; init; } = "";

    public string Skin { get; init; } = "";

    public IReadOnlyList<string> Colors { get; init; } = [];
}

public sealed record PawnDeclarationData
{
    /// <summary>Whether all cities use the same pictures of the garment.</summary>
    public bool IsSharedForCity { get; init; }

    /// <summary>Slots that the garment fills, by the side that the customer shows: "Front" or "Back".</summary>
    public IReadOnlyDictionary<string, PawnModeData> Modes { get; init; } = new Dictionary<string, PawnModeData>();
}

public sealed record PawnModeData
{
    public IReadOnlyList<string> Slots { get; init; } = [];
}

public sealed record PawnAnimationData
{
    public PawnAnimationTypes Type { get; init; }

    public string Name { get; init; } = "";

    public bool Loop { get; init; }

    public float TimeScale { get; init; } = 1;

    /// <summary>Whether the clip is part of a longer sequence. It is then left out when a random clip of its type is chosen.</summary>
    public bool Packet { get; init; }
}

/// <summary>Stands for the table "Lives", whose content the game does not read.</summary>
public sealed record LivesData;

/// <summary>Describes what a station shows while it works on an item. Nothing uses it yet.</summary>
public sealed record ProductionAnimationData
{
    public IReadOnlyDictionary<string, ItemAnimationData> Items { get; init; } = new Dictionary<string, ItemAnimationData>();
}

public sealed record ItemAnimationData
{
    public string Production { get; init; } = "";

    public IReadOnlyList<ItemSkinAnimationData> Skins { get; init; } = [];
}

public sealed record ItemSkinAnimationData
{
    public string Id { get; init; } = "";

    public IReadOnlyList<SlotAnimationData> Slots { get; init; } = [];
}

public sealed record SlotAnimationData
{
    public string Id { get; init; } = "";

    public string Color { get; init; } = "";

    /// <summary>Duration of the fade, in seconds.</summary>
    public float AlphaDuration { get; init; }
}
