using Amberlyn.Data.Progress;

namespace Amberlyn.Services;

/// <summary>Names of offers and upgrades in analytics events.</summary>
public static class FancyNames
{
    /// <summary>Names of the groups of offers, by their ids from <see cref="PromotionGroupID"/>.</summary>
    public static readonly IReadOnlyDictionary<string, string> Promotions = new Dictionary<string, string>
    {
        [PromotionGroupID.StarterPack] = "starter_pack",
        [PromotionGroupID.CouturierBonus] = "doublebonus_modelier",
        [PromotionGroupID.FashionIconDiscount] = "sale_icon",
        [PromotionGroupID.RubiesDiscountPack] = "sale_ruby",
        [PromotionGroupID.BargainPack] = "beneficial_pack",
        [PromotionGroupID.Choice_1] = "choose_offer_cheap",
        [PromotionGroupID.Choice_2] = "choose_offer_expensive",
        [PromotionGroupID.RubyFundBonus] = "double_fund",
    };

    /// <summary>Names of the stations and mannequins, for each shop of the first city.</summary>
    private static readonly (string Station, string Name)[][] Shops =
    [
        [
            ("DressDummy_1", "mannequins"), ("Steamer_1", "irons"), ("DressStorage_1", "dresses"), ("DressAccessoryStorage_1_1", "silk"),
            ("DressAccessoryStorage_2_1", "satin"), ("DressAccessoryStorage_1_2", "beads"), ("DressAccessoryStorage_2_2", "sequins"),
            ("ShoesBox_1", "shoes"), ("Bag_1", "clutch_bags"), ("ShoesDummy_1", "shoes_stands"), ("BagBox_1", "clutch_bag_showcase"),
        ],
        [
            ("DressDummy_1", "mannequins"), ("Steamer_1", "irons"), ("DressDownStorage_1", "body"), ("JeansStorage_1", "joggers"),
            ("DressAccessoryStorage_2_1", "belt_bags"), ("DressAccessoryStorage_1_1", "print"), ("DressStorage_1", "sporty_dresses"),
            ("DressAccessoryStorage_2_2", "faux_fur"), ("DressAccessoryStorage_1_2", "jackets"), ("ShoesBox_1", "shoes"),
            ("ShoesDummy_1", "shoe_stands"), ("ShoesBox_2", "trainers"), ("ShoesDummy_2", "trainers_stands"),
        ],
        [
            ("DressDummy_1", "mannequins"), ("Steamer_1", "irons"), ("Steamer_2", "steamers"), ("DressStorage_1", "power_suits"),
            ("DressDownStorage_1", "blouses"), ("JeansStorage_1", "skirts"), ("BraceletAccessoryStorage_1", "buckles"),
            ("BraceletBox_1", "belts"), ("BraceletDummy_1", "belt_holders"), ("DressAccessoryStorage_2_1", "coat"),
            ("DressAccessoryStorage_2_2", "hoops"), ("DressAccessory_2_2", "embroidery"), ("ShoesBox_1", "loafers"),
            ("ShoesDummy_1", "loafer_stands"),
        ],
        [
            ("FakeDummy_1", "mannequins"), ("Steamer_1", "steamers"), ("Scissors_2", "scissors"), ("OrganzaBox_1", "organza"),
            ("BowStorage_1", "bow"), ("FlowersStorage_1", "flowers"), ("LaceBox_1", "lace"), ("DiamondsStorage_1", "crystals"),
            ("DressStorage_2", "veil"), ("BasqueStorage_1", "overskirt"), ("DressStorage_1", "dresses"), ("ClothDummy_1", "fabric_stands"),
            ("DressDummy_1", "mannequin_heads"), ("MakeupBox_1", "palettes"),
        ],
    ];

    /// <summary>Names of the upgrades. A key consists of city, shop and entity, for example "City_1_0_DressDummy_1".</summary>
    public static readonly IReadOnlyDictionary<string, string> Upgrades = Shops.Index()
        .SelectMany(shop => shop.Item, (shop, entry) =>
            (Key: GetKey(Consts.Map.Cities.City_1, shop.Index, entry.Station), Name: $"store{shop.Index + 1}_upgrade_{entry.Name}"))
        .ToDictionary(entry => entry.Key, entry => entry.Name);

    public static string GetPromotion(string group) => Promotions.GetValueOrDefault(group, group);

    public static string GetUpgrade(string city, int segment, string station) => Upgrades.GetValueOrDefault(GetKey(city, segment, station), station);

    private static string GetKey(string city, int segment, string station) => $"{city}_{segment}_{station}";
}
