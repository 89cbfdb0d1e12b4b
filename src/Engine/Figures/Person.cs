namespace Amberlyn.Engine;

/// <summary>Somebody: skin, hair and eyes, head parts, a choice of clothes, and how the body differs from the drawn one.</summary>
internal sealed class Person
{
    /// <summary>The file with the body, when it is not the figure's own.</summary>
    public string? Body { get; init; }

    public string? Skin { get; init; }

    public string? Hair { get; init; }

    public string? Iris { get; init; }

    public string[] Parts { get; init; } = [];

    public string[][] Outfits { get; init; } = [];

    /// <summary>Buys for somebody else: carries this in place of everything that the shop hands over.</summary>
    public string? Takes { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>Numbers added to every pose, or multiplied with its sizes; "legs", "limbs" and "hips" shape the legs.</summary>
    public Dictionary<string, float> Shape { get; init; } = [];
}
