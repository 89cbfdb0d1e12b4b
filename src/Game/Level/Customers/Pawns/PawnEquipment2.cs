namespace Amberlyn.Level.Customers.Pawns;

/// <summary>Single pictures that a figure wears over its skins.</summary>
public sealed class PawnEquipment2(Figure figure)
{
    private readonly Dictionary<string, (string Picture, Colour? Colour)> _attachments = [];

    public void Clear() => _attachments.Clear();

    /// <param name="picture">None: the slot shows its skin again.</param>
    public void AddAttachment(string slot, string? picture, Colour? colour = null)
    {
        if (picture is null) _attachments.Remove(slot);
        else _attachments[slot] = (picture, colour);
    }

    /// <summary>To be called after every change of skins: that takes all pictures away.</summary>
    public void Apply()
    {
        foreach (var (slot, (picture, colour)) in _attachments) figure.SetPicture(slot, picture, colour);
    }
}
