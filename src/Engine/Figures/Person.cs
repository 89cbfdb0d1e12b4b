namespace Amberlyn.Engine;

/// <summary>Person whom a figure can show: colours, parts of the head, outfits and the shape of the body.</summary>
internal sealed class Person
{
    /// <summary>Name of the picture with the body; null: the figure's own.</summary>
    public string? Body { get; init; }

    public string? Skin { get; init; }

    public string? Hair { get; init; }

    public string? Iris { get; init; }

    public string[] Parts { get; init; } = [];

    public string[][] Outfits { get; init; } = [];

    /// <summary>Part that the person carries instead of wearing what the shop sells, for example a gift bag; null for those who wear it.</summary>
    public string? Takes { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>
    /// Changes to the drawn body, by names such as "head.sy" (see <see cref="Skeleton.ChannelOf"/>). In every pose, angles and positions are
    /// increased by these values and sizes multiplied by them. "legs" and "limbs" are factors for the length and width of the legs, "hips" moves the
    /// feet apart.
    /// </summary>
    public Dictionary<string, float> Shape { get; init; } = [];
}
