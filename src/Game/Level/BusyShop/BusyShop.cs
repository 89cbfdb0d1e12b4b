namespace Amberlyn.Level.BusyShop;

/// <summary>
/// A shop at its fullest: four customers wait, two come, two leave. It measures what a level may cost at the most (./bench), and
/// is the first level until that is built.
/// </summary>
public static class BusyShop
{
    /// <summary>People stand before the wall and behind the bench, sorted by the design's y.</summary>
    internal const int Outside = -1, Bench = 1000;

    public static Node Create(Action? toMap = null, Action? again = null)
    {
        var sewing = Tool("station-sewing", 610, "work_sew");
        Goods[] goods =
        [
            new() { Looks = ["Art/People/dress-rosa"], Worn = ["dress-rosa"], Sound = "give_dress", Price = 40, Maker = sewing },
            new() { Looks = ["Art/People/skirt-honey", "Art/People/blouse-sky"], Worn = ["skirt-honey", "blouse-sky"], Sound = "give_dress", Price = 45, Maker = sewing },
            new() { Looks = ["Art/Level/hat-straw"], Worn = ["gift-bag"], Sound = "give_jewel", Price = 25 },
            new() { Looks = ["Art/Level/shoes-ruby"], Worn = ["shoes-ruby"], Sound = "give_shoes", Price = 30 },
            new() { Looks = ["Art/Level/bag-teal"], Worn = ["gift-bag"], Sound = "give_bag", Price = 35 },
        ];
        var shop = new Shop { Goods = goods };
        shop.Hud = new Hud(shop, toMap, again);
        foreach (var thing in goods) thing.Shop = shop;
        return new Node("BusyShop")
        {
            Components = { shop },
            Children =
            {
                Prop("room-own#outside-City_1-0", 108, 594, Outside - 1), Prop("room-atelier#back|Art/Level/room-own#City_1-0", 960, 540, 0), Door.Create(),
                Prop("room-atelier#bench", 960, 540, Bench), Tool("station-rack", 170, "put_dress"), sewing,
                Mannequin(900, goods[0]), Mannequin(1036, goods[1]), Mannequin(1284, goods[2]),
                Prop("plinth", 1414, 860, Bench + 1), Stand(goods[3], 1418, 826), Stand(goods[4], 1770, 860),
                new UiNode("Canvas") { Components = { new Canvas() }, Children = { shop.Hud } },
            },
        };
    }

    internal static Node Prop(string picture, float x, float y, int order) => Stage.Prop("Art/Level/" + picture, x, y, order: order);

    private static Node Tool(string picture, float x, string sound) =>
        Prop(picture, x, 860, Bench + 1).With(new BoxCollider { Size = new Vector2(2.4f, 2.4f), Offset = new Vector2(0, 1.2f) }, new Tool { Sound = sound });

    private static Node Mannequin(float x, Goods goods)
    {
        var stand = Prop("mannequin", x, 860, Bench + 1);
        // The hat lies on its top.
        var isHat = goods.Worn[0] == "gift-bag";
        stand.Children.Add(isHat ? Stand(goods, 960, 274, middle: -0.7f) : Stand(goods, 960, 540));
        return stand;
    }

    private static Node Stand(Goods goods, float x, float y, float middle = 1.2f) => new Node("Goods") { Position = Stage.Point(x, y), Children = { goods.Look() } }
        .With(goods, new BoxCollider { Size = new Vector2(1.35f, 3.4f), Offset = new Vector2(0, middle) });
}
