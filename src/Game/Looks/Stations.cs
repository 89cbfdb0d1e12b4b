using Amberlyn.Level.Shop;

namespace Amberlyn.Looks;

/// <summary>How everything that the shops' data names looks: in the level, in the upgrade window, and on its way there.</summary>
public static class Stations
{
    private static readonly PerGame<Table> Known = new(static () => World.Content.Require<Table>("Art/Level/Stations.json"));

    private sealed record Table
    {
        public required Dictionary<string, string> Looks { get; init; }

        /// <summary>By shop, then by entity.</summary>
        public required Dictionary<string, Dictionary<string, Place>> Places { get; init; }
    }

    public static void Register()
    {
        var content = World.Content;
        FullShop.Register();
        ShopScene.Register();
        content.AddPattern(Consts.Resources.Game.SceneItemFormat, static places => Create(places[0], places[1], places[2]));
        content.AddPattern(Consts.Resources.Shop.SceneItemFormat, static places => Create(places[0], places[1], places[2]));
        // Before the shorter path, which would match these too. No drawing shows another station's level yet.
        content.AddPictures(Consts.Resources.Shop.DependentUpgradeIconFormat, static places => Offer(places[..4]));
        content.AddPictures(Consts.Resources.Shop.UpgradeIconFormat, static places => Offer(places));
        content.AddPictures(Consts.Resources.Game.RewardsProductionFormat, static places => Offer([.. places, "1"]));
        // The list asks for level 1 all the time: that would be plain wood.
        content.AddPictures(Consts.Resources.Shop.UpgradeListIconFormat, static places => Icon([.. places[..3], "3"]));
        content.AddPictures(Consts.Resources.Shop.DeliveryIconFormat, static places =>
            Icon(places) is { } thing ? StationPicture.Compose("parcel", "1", thing) : null);
    }

    /// <summary>Where each of a shop's entities stands.</summary>
    public static IReadOnlyDictionary<string, Place> PlacesOf(string city, int segment) => Known.Value.Places[$"{city}/{segment}"];

    /// <summary>Of one at work; nothing when it is silent.</summary>
    public static string SoundOf(string city, int segment, string entity) =>
        ShopSounds.OfStation($"{city}/{segment}/{entity}", Drawing(city, $"{segment}", entity));

    /// <summary>
    /// By the view of an upgrade level: "Steamer_1-3", "Steamer_1-Super", "Bag_1". Below the station is what it shows in its states,
    /// named after them.
    /// </summary>
    private static Node? Create(string city, string segment, string view)
    {
        var (entity, level) = view.Split('-') is [var name, var number] ? (name, number) : (view, "1");
        // "Steamer_1-1_2" would be a second copy with a look of its own.
        if (level != "Super" && !int.TryParse(level, out _)) return null;
        var (drawing, product) = (Drawing(city, segment, entity), ProductPictures.WithLining(ProductPictures.Find([city, segment, entity])));
        if (drawing is not null) return StationPicture.Create(drawing, level, product);
        return product is null ? null : new Node().With(new Picture(product));
    }

    /// <summary>Large, at one upgrade level. Stands show what they are for.</summary>
    private static string? Offer(string[] places)
    {
        var product = ProductPictures.WithLining(ProductPictures.Find([places[0], places[1], places[2].Replace("Dummy", "")]));
        return Drawing(places[0], places[1], places[2]) is { } drawing ? StationPicture.Compose(drawing, places[3], product) : product;
    }

    /// <summary>Small: what a station makes says more than the station.</summary>
    private static string? Icon(string[] places) => ProductPictures.WithLining(ProductPictures.Find([places[0], places[1], places[2]]))
        ?? StationPicture.Icon(Drawing(places[0], places[1], places[2]) ?? "", places[3]) ?? Offer(places);

    /// <summary>Of this thing in this shop, of this thing, or of its kind.</summary>
    private static string? Drawing(string city, string segment, string entity)
    {
        var looks = Known.Value.Looks;
        return looks.GetValueOrDefault($"{city}/{segment}/{entity}") ?? looks.GetValueOrDefault(entity.Split('_')[0]);
    }
}
