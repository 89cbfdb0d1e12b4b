namespace Amberlyn.Lobby;

/// <summary>Lets the player choose one of the garments in a drawer.</summary>
public sealed class FormWardrobeSelector : BackForm
{
    /// <summary>Number of garments that a drawer can hold.</summary>
    public const int MaxItems = 6;

    private const int InRow = 3;

    public Ui<Button> ConfirmButton { get; } = GreenButton(ScriptTerms.SELECT, 360, 108);

    public IReadOnlyList<WardrobeSelectorItem> Items { get; } = [.. Enumerable.Range(0, MaxItems).Select(static _ => WardrobeSelectorItem.Create())];

    /// <summary>Shows one tile for each garment and hides the rows that stay empty.</summary>
    public void ShowItems(IReadOnlyList<string> garments)
    {
        foreach (var (i, item) in Items.Index())
        {
            item.Node.Active = i < garments.Count;
            if (i < garments.Count) item.Init(garments[i], false);
            else item.IsSelected = false;
            item.Node.Parent!.Active = garments.Count > i / InRow * InRow;
        }
    }

    [Template(UIManager.Folder + FormNames.WardrobeSelector)]
    internal static Node Create()
    {
        var form = new FormWardrobeSelector();
        var rows = form.Items.Select(static item => item.Node).Chunk(InRow).Select(static row => Row(26, row));
        var sheet = Behind("Art/Ui/panel#Plain", Column(26, [.. rows]).Padded(64, 102, 64, 102)).With(new HitArea()).Add(
            Image("Art/Ui/stitches", 0, 0).Stretch(26, 36, 26, 30),
            Ribbon(ScriptTerms.CAPTIONS.YOUR_LOOK).At(0.5f, 0, 0, -72),
            form.ConfirmButton.At(0.5f, 1, 0, 54)).At(1, 0.5f, -80, 40);
        return sheet.AsForm(form, new FormWardrobeSelectorMediator());
    }
}
