namespace Amberlyn.Level.Customers;

/// <summary>The groups of skins that make up a figure's look; later ones lie above earlier ones.</summary>
public sealed class PersonSkeleton(Figure figure)
{
    private readonly OrderedDictionary<string, List<string>> _attachments = [];

    /// <summary>What the figure wears, from the skin outwards.</summary>
    public string[] Skins => [.. _attachments.Values.SelectMany(static skins => skins)];

    /// <summary>The figure shows its last look until it gets another one.</summary>
    public void Cleanup() => _attachments.Clear();

    /// <summary>Each takes the place of its group; those that are none are skipped.</summary>
    public void Attach(params ReadOnlySpan<PersonAttachments?> assets)
    {
        foreach (var asset in assets)
            if (asset is not null) Add(asset);
        figure.SetSkins(Skins);
    }

    private void Add(PersonAttachments asset)
    {
        _attachments.Remove(asset.Group);
        if (asset.Attachments.Count > 0) _attachments[asset.Group] = [.. asset.Attachments];
        foreach (var (group, from, to) in asset.Replaces)
            if (_attachments.GetValueOrDefault(group) is { } skins && skins.IndexOf(from) is >= 0 and var index) skins[index] = to;
        foreach (var group in asset.Clears) _attachments.Remove(group);
    }
}
