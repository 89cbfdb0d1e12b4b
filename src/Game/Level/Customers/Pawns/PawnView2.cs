using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Customers.Pawns;

/// <summary>
/// Dresses a customer piece by piece from the table "Pawn"; <see cref="PersonView"/> uses ready-made people instead. Nothing uses it yet.
/// </summary>
public sealed class PawnView2 : Component
{
    private const string Skin = "Skin", Pants = "Pants";

    /// <summary>Garments for which the customer takes off her trousers.</summary>
    private static readonly string[] Long = ["Dress_1", "DressAccessory_1_1"];

    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static GameSystem _gameSystem = null!;

    private readonly PawnFigure2[] _figures = [new(PersonView.Front), new(PersonView.Back)];

    public PawnFigure2? ActiveFigure => Array.Find(_figures, static figure => figure.Node.Active);

    private static PawnData Table => _dataService.PawnData;

    public void Init()
    {
        foreach (var figure in _figures) figure.Init();
        if (Table.Defaults.TryGetValue(Skin, out var people))
        {
            _gameSystem.PawnSkinList ??= [.. people.OrderBy(static _ => World.Chance.Value)];
            var person = EquipDefaultData(Skin, _gameSystem.PawnSkinList, null);
            foreach (var (id, choice) in Table.Defaults)
                if (id != Skin) EquipDefaultData(id, choice, person);
        }
        else Log.Error("Defaults Skin section not exists");
        SetMode(PersonView.Front);
    }

    public void SetMode(string mode)
    {
        foreach (var figure in _figures) figure.SetMode(mode);
    }

    /// <summary>Puts on a garment of the current shop.</summary>
    public void EquipView(string viewId)
    {
        if (PersonAttachments.Get(viewId) is not { } garment) return;
        Equip(Table.Products.GetValueOrDefault(viewId, ""), viewId, garment.Attachments);
        if (Long.Contains(viewId)) UnEquip(Pants);
    }

    public void UnEquip(string declarationId) => Equip(declarationId, "", []);

    protected override void OnWake() => Node.Add([.. _figures.Select(static figure => figure.Node)]);

    /// <summary>Puts on the next entry of the list that suits the person, and returns it; null if there is none.</summary>
    /// <param name="person">Person whom the entry must suit; null if the entry is the person herself.</param>
    private PawnDefaultData? EquipDefaultData(string id, IReadOnlyList<PawnDefaultData> choice, PawnDefaultData? person)
    {
        var fitting = person is { Skin: "" } ? [.. choice.Where(piece => piece.Skin == "" || piece.Skin == person.Id)] : choice;
        var pick = fitting.Count == 0 ? null : fitting[(person is null ? _gameSystem.PawnSkinIndex++ : _gameSystem.PawnEquipIndex++) % fitting.Count];
        if (pick is null) UnEquip(id);
        else Equip(id, pick.Id, [pick.Id], pick.Colors.Count == 0 ? null : Colour.Parse(World.Chance.Pick(pick.Colors)));
        return pick;
    }

    private void Equip(string declarationId, string productId, IReadOnlyList<string> skins, Colour? colour = null)
    {
        if (!Table.Declarations.TryGetValue(declarationId, out var data)) return;
        foreach (var figure in _figures) figure.Equip(new PersonAttachments(declarationId, skins), data, productId, colour);
    }
}
