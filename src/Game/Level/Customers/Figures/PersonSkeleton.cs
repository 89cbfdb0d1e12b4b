namespace Amberlyn.Level.Customers;

/// <summary>Composes the look of a figure from groups of skins, such as "Person" and "Outfit". Later groups lie above earlier ones.</summary>
public sealed class PersonSkeleton(Figure figure)
{
    private readonly OrderedDictionary<string, List<string>> _attachments = [];

    /// <summary>Names of all skins, from the innermost to the outermost.</summary>
    public string[] Skins => [.. _attachments.Values.SelectMany(static skins => skins)];

    /// <summary>Removes all groups. The figure keeps its look until the next <see cref="Attach"/>.</summary>
    public void Cleanup() => _attachments.Clear();

    /// <summary>Puts on skins. They replace what their groups held before; null entries are skipped.</summary>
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
