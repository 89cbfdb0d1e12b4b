using Amberlyn.UiKit;

namespace Amberlyn.Level.BusyShop;

/// <summary>
/// A shop at its fullest: four customers wait, two come, two leave. It measures what a level may cost at the most (./bench), and
/// stands in for the level until that is built.
/// </summary>
public static class BusyShop
{
    public static Node Create() => new("BusyShop")
    {
        Children =
        {
            Thing("room-atelier#back", 960, 540, order: 0),
            Stroll("ella", 0, from: 430, to: 1800, late: 0), Stroll("leo", 1, from: 430, to: 1800, late: 0.55f),
            Stroll("hana", 1, from: 1800, to: 430, late: 0.2f), Stroll("priya", 0, from: 1800, to: 430, late: 0.75f),
            Guest("mia", 400, 742, 0.9f, "Art/People/dress-rosa"),
            Guest("zola", 785, 748, 0.6f, "Art/People/skirt-honey", "Art/Level/shoes-ruby"),
            Guest("nora", 1165, 744, 0.95f, "Art/Level/bag-teal", "Art/Level/hat-straw"),
            Guest("ruth", 1545, 746, 0.25f, "Art/Level/shoes-ruby"),
            Thing("room-atelier#bench", 960, 540, order: 200),
            Tool("station-rack", 170, 884, "put_dress"), Tool("station-sewing", 610, 884, "work_sew"),
            Tool("mannequin", 900, 884, "put_dress", "Art/People/dress-rosa"), Tool("mannequin", 1036, 884, "put_dress", "Art/People/skirt-honey", "Art/People/blouse-sky"),
            Tool("mannequin", 1284, 884, "unable"), Tool("shoes-ruby", 1414, 884, "put_shoes"), Tool("bag-teal", 1770, 884, "put_bag"),
            new UiNode("Canvas") { Components = { new Canvas() }, Children = { Hud.Create() } },
        },
    };

    /// <summary>A point of the design picture (from the upper left, y downwards) in the world.</summary>
    internal static Vector2 At(float x, float y) => new((x - 960) / Screen.PixelsPerUnit, (540 - y) / Screen.PixelsPerUnit);

    private static Node Thing(string picture, float x, float y, int order) =>
        new(picture) { Position = At(x, y), Components = { new Picture("Art/Level/" + picture) { Order = order } } };

    private static Node Tool(string picture, float x, float y, string sound, params string[] clothes)
    {
        var tool = Thing(picture, x, y, order: 201);
        foreach (var piece in clothes) tool.Children.Add(new Node(piece) { Components = { new Picture(piece) { Order = 202 } } });
        return tool.With(new BoxCollider { Size = new Vector2(1.6f, 2.4f), Offset = new Vector2(0, 1.2f) }, new Bounce { Sound = sound });
    }

    private static Node Guest(string name, float x, float y, float patience, params string[] wishes)
    {
        var figure = new Figure("Customer") { Order = (int)y, TimeScale = 0.9f + patience / 5 };
        figure.SetSkins(name, $"{name}/0");
        var guest = new Guest { Figure = figure, Bubble = new WishBubble(wishes), Patience = patience };
        return new Node(name)
        {
            Position = At(x, y),
            Components = { figure, guest, new BoxCollider { Size = new Vector2(1.3f, 4.4f), Offset = new Vector2(0, 2.2f) } },
            Children = { new UiNode("Canvas") { Components = { new Canvas { Order = -1 } }, Children = { guest.Bubble } } },
        };
    }

    private static Node Stroll(string name, int outfit, float from, float to, float late)
    {
        // Who comes shows the face, who leaves the back.
        var figure = new Figure("Customer") { Order = 640, Back = to < from };
        figure.SetSkins(name, $"{name}/{outfit}");
        return new Node(name) { Scale = new Vector2(0.86f), Components = { figure, new Stroller { From = At(from, 655), To = At(to, 655), Late = late, Figure = figure } } };
    }
}
