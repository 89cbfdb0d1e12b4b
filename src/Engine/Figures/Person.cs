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
    /// Changes to the drawn body. Each value is added to its channel in every pose, sizes are multiplied; "legs", "limbs" and "hips" shape
    /// the legs.
    /// </summary>
    public Dictionary<string, float> Shape { get; init; } = [];
}
