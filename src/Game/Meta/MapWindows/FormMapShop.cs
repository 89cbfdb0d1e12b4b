namespace Amberlyn.Meta.MapWindows;

/// <summary>Shows how many passes a shop needs and, if the player has them, the button that opens it. Opened with the shop's index.</summary>
public sealed class FormMapShop : BackForm
{
    private readonly Window _window = new(860, 800, "");
    private readonly UiNode _shopImage = Group(560, 420), _passesPanel;
    private readonly Label _earnedPassesCount = Text("", Styles.Big);
    private readonly Ui<Label> _soon = Text(ScriptTerms.MAP.SHOP_COMING_SOON, wrap: 560);

    private FormMapShop() => _passesPanel = Card(330, 100, null, Row(20, Icon("Pass", 92), _earnedPassesCount).At(0.5f, 0.5f));

    public int ShopIndex { get; private set; }

    public Ui<Button> FindButton { get; } = GreenButton(ScriptTerms.CAPTIONS.FIND_PASSES, 480, 112, "search");

    public Ui<Button> OpenButton { get; } = GreenButton(ScriptTerms.OPEN, 480, 112);

    public Ui<Button> ContinueButton { get; } = GreenButton(ScriptTerms.CONTINUE, 480, 112);

    /// <param name="isOpen">Whether the player has enough passes. The window then can't be closed, only the shop can be opened.</param>
    public void ShowShop(string title, string picture, bool isOpen, int earnedPasses, int requiredPasses)
    {
        ShowPicture(title, picture);
        _earnedPassesCount.Text = $"{earnedPasses}/{requiredPasses}";
        (_window.Close.Active, _passesPanel.Active, _soon.Active) = (!isOpen, true, false);
        (FindButton.Active, OpenButton.Active, ContinueButton.Active) = (!isOpen, isOpen, false);
    }

    /// <summary>Tells the player that there will be more shops in a later version.</summary>
    public void ShowMoreToCome(string picture)
    {
        ShowPicture(ScriptLocalization.MAP.STAY_WITH_US, picture);
        (_window.Close.Active, _passesPanel.Active, _soon.Active) = (true, false, true);
        (FindButton.Active, OpenButton.Active, ContinueButton.Active) = (false, false, true);
    }

    protected override void OnOpen(IReadOnlyList<object?> args) => ShopIndex = args is [int shop, ..] ? shop : -1;

    private void ShowPicture(string title, string picture)
    {
        _window.Title.Text = title;
        _shopImage.DestroyChildren();
        Show(picture, _shopImage);
    }

    [Template(UIManager.Folder + FormNames.MapShop)]
    private static Node Create()
    {
        var form = new FormMapShop { ShowFader = true };
        form.ContinueButton.Clicked(form.Close);
        form._window.Body.Add(Group(560, 390, Piece("burst", 620).At(0.5f, 0.5f), form._shopImage), form._passesPanel, form._soon,
            form.FindButton, form.OpenButton, form.ContinueButton);
        return form._window.At(0.5f, 0.5f, 0, 36).AsForm(form, new FormMapShopMediator());
    }
}
