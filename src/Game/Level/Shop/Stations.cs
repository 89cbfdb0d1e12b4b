namespace Amberlyn.Level.Shop;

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
        content.AddPattern(Consts.Resources.Game.SceneItemFormat, static places => Create(places[0], places[1], places[2]));
        content.AddPattern(Consts.Resources.Shop.SceneItemFormat, static places => Create(places[0], places[1], places[2]));
        content.AddPictures(Consts.Resources.Shop.UpgradeListIconFormat, Icon);
        content.AddPictures(Consts.Resources.Shop.UpgradeIconFormat, static places => PictureOf(places[0], places[1], $"{places[2]}-{places[3]}"));
        content.AddPictures(Consts.Resources.Shop.DeliveryIconFormat, static places =>
            Icon(places) is { } thing ? StationPicture.Compose("parcel", "1", thing) : null);
    }

    /// <summary>By the view of an upgrade level: "Steamer_1-3", "Steamer_1-Super", "Bag_1". None when the shops know no such thing.</summary>
    public static string? PictureOf(string city, string segment, string view)
    {
        var (entity, level) = view.Split('-') is [var name, var number] ? (name, number) : (view, "1");
        // A copy with a look of its own ("Steamer_1-1_2") would have a drawing of its own.
        if (level != "Super" && !int.TryParse(level, out _)) return null;
        var product = Wares.Find([city, segment, entity]);
        return Drawing(city, segment, entity) is { } drawing ? StationPicture.Compose(drawing, level, product) : product;
    }

    /// <summary>Where each of a shop's entities stands.</summary>
    public static IReadOnlyDictionary<string, Place> PlacesOf(string city, int segment) => Known.Value.Places[$"{city}/{segment}"];

    /// <summary>Small: what a station makes says more than the station.</summary>
    private static string? Icon(string[] places) =>
        Wares.Find([places[0], places[1], places[2]]) ?? PictureOf(places[0], places[1], $"{places[2]}-{places[3]}");

    private static string? Drawing(string city, string segment, string entity)
    {
        var looks = Known.Value.Looks;
        return looks.GetValueOrDefault($"{city}/{segment}/{entity}") ?? looks.GetValueOrDefault(entity) ?? looks.GetValueOrDefault(entity.Split('_')[0]);
    }

    /// <summary>The station itself, and below it what it shows in its states, named after them.</summary>
    private static Node? Create(string city, string segment, string view)
    {
        if (PictureOf(city, segment, view) is not { } picture) return null;
        var station = new Node { Components = { new Picture(picture) } };
        foreach (var (state, look) in StationPicture.States(Drawing(city, segment, view.Split('-')[0]) ?? ""))
            station.Children.Add(new Node(state) { Active = false, Components = { new Picture(look) } });
        return station;
    }
}
