namespace Amberlyn.Level.Customers;

/// <summary>Gives single places of a figure other pictures. Nothing uses it yet.</summary>
public sealed class PersonSkin(Figure figure) : Component
{
    /// <summary>Where the pictures lie: "Art/People/".</summary>
    public required string Atlas { get; init; }

    /// <summary>By slot; one without a picture is emptied.</summary>
    public IReadOnlyDictionary<string, string> Attachments { get; init; } = new Dictionary<string, string>();

    public IReadOnlyList<string> Clears { get; init; } = [];

    public void Apply()
    {
        foreach (var slot in Clears) figure.SetPicture(slot, null);
        foreach (var (slot, region) in Attachments) figure.SetPicture(slot, World.Content.FindPicture(Atlas + region));
    }
}
