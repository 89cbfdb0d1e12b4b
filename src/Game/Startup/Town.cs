namespace Amberlyn.Startup;

/// <summary>A street with its shops and the park in front of it.</summary>
internal static class Town
{
    /// <summary>Feet in the 1920 x 1080 picture; what stands further back comes first.</summary>
    private static readonly (string Prop, float X, float Y, float Scale)[] Park =
    [
        ("tree", 810, 450, 0.62f), ("tree", 960, 470, 0.74f), ("tree-pink", 700, 470, 0.72f), ("tree", 1500, 470, 0.6f),
        ("tree-pink", 1440, 480, 0.7f), ("shop/2", 1731, 474, 0.7f), ("tree", 1880, 500, 0.8f), ("bush", 1420, 510, 0.5f),
        ("shop/1", 1210, 516, 0.74f), ("tree", 84, 520, 0.8f), ("bush", 650, 520, 0.6f), ("shop/0", 377, 585, 0.95f),
        ("lamp", 1010, 740, 0.85f), ("bench", 770, 800, 0.75f), ("lamp", 404, 846, 0.9f), ("lamp", 1490, 860, 0.9f),
        ("tree-pink", 120, 880, 0.95f), ("tree-pink", 1210, 880, 0.9f), ("tree-pink", 1840, 890, 0.85f), ("tree", 590, 896, 1),
        ("tree", 1330, 896, 0.85f), ("bush", 250, 900, 0.8f), ("bush", 1560, 900, 0.9f), ("bush", 700, 905, 0.75f),
        ("tree", 1700, 905, 1), ("fountain", 990, 906, 0.95f), ("boat", 700, 1046, 0.9f),
    ];

    public static Node Create(string city)
    {
        var town = new Node("Town");
        for (var x = -540; x <= 2700; x += 1080) town.Add(Stage.Prop($"Art/Map/map-tile:{city}", x, 540, 1));
        foreach (var (prop, x, y, scale) in Park)
        {
            var isShop = prop.StartsWith("shop", StringComparison.Ordinal);
            town.Add(Stage.Prop(isShop ? $"Art/Map/shop-rosa:{city}{prop[4..]}" : "Art/Map/map-props#" + prop, x, y, scale));
        }
        return town;
    }
}
