namespace Amberlyn.Level.Customers.Pawns;

/// <summary>Shows single pictures in slots of a figure, instead of what its skins show there.</summary>
public sealed class PawnEquipment2(Figure figure)
{
    private readonly Dictionary<string, (string Picture, Colour? Colour)> _attachments = [];

    public void Clear() => _attachments.Clear();

    /// <param name="picture">Null: the slot shows its skin again.</param>
    public void AddAttachment(string slot, string? picture, Colour? colour = null)
    {
        if (picture is null) _attachments.Remove(slot);
        else _attachments[slot] = (picture, colour);
    }

    /// <summary>Gives the pictures to the figure. Call it after every change of skins, because that removes them.</summary>
    public void Apply()
    {
        foreach (var (slot, (picture, colour)) in _attachments) figure.SetPicture(slot, picture, colour);
    }
}
