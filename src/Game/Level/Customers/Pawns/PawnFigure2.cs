using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Customers.Pawns;

/// <summary>
/// Shows a customer of <see cref="PawnView2"/> from the front or from behind. A garment can be a skin, or consist of single pictures for the slots
/// that the table "Pawn" names.
/// </summary>
public sealed class PawnFigure2 : Component
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    private readonly PersonFigure _person;
    private readonly PawnEquipment2 _equipment;

    public PawnFigure2(string mode)
    {
        _person = new PersonFigure(mode);
        _person.Node.With(this);
        _equipment = new PawnEquipment2(Get<Figure>()!);
    }

    public IReadOnlyList<string> Skins => _person.Skins;

    public void Init()
    {
        _person.Cleanup();
        _equipment.Clear();
    }

    public void SetMode(string mode) => Node.Active = _person.Mode == mode;

    public Playing? SetAnimation(PawnAnimationTypes type) => _person.SetAnimation(type);

    /// <param name="garment">Replaces the previous garment of its group. A garment without skins only removes the previous one.</param>
    /// <param name="colour">Tint for pictures, which are drawn in white; null: none.</param>
    public void Equip(PersonAttachments garment, PawnDeclarationData data, string productId, Colour? colour)
    {
        foreach (var slot in data.Modes.GetValueOrDefault(_person.Mode)?.Slots ?? [])
            _equipment.AddAttachment(slot, FindSprite(slot, productId, data.IsSharedForCity), colour);
        _person.Equip([garment]);
        _equipment.Apply();
    }

    private string? FindSprite(string slot, string productId, bool isSharedForCity)
    {
        if (productId == "") return null;
        var (city, segment) = (_gameInstance.CurrentCity, _gameInstance.CurrentSegment);
        return World.Content.FindPicture(isSharedForCity
            ? string.Format(Consts.Resources.Game.SharedEquipmentsItemFormat, _person.Mode, productId, slot)
            : string.Format(Consts.Resources.Game.EquipmentsItemFormat, city, segment, _person.Mode, productId, slot));
    }
}
