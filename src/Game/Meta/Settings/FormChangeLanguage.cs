namespace Amberlyn.Meta.Settings;

public sealed class FormChangeLanguage : BackForm
{
    private const int TilesInARow = 3, MaxRows = 3;
    private const float RowHeight = 124;

    private FormChangeLanguage()
    {
        var group = new ToggleGroup();
        LanguageItems = [.. World.Terms.Languages.Select(language => UILanguageItem.Create(language, group))];
    }

    public IReadOnlyList<UILanguageItem> LanguageItems { get; }

    public Ui<Button> ChangeButton { get; } = GreenButton(ScriptTerms.OK, 360, 108);

    [Template(UIManager.Folder + FormNames.ChangeLanguage)]
    internal static Node Create()
    {
        var form = new FormChangeLanguage { ShowFader = true, HidesFormBelow = true };
        var rows = form.LanguageItems.Chunk(TilesInARow).Select(row => Row(22, [.. row.Select(item => item.Node)])).ToArray();
        var height = RowHeight * Math.Min(rows.Length, MaxRows);
        return new Window(1020, height + 310, ScriptTerms.LANGUAGE_SELECT, new ScrollList(900, height, 16, rows), form.ChangeButton)
            .AsForm(form, new FormChangeLanguageMediator());
    }
}

/// <summary>Button for a language, with the name that the language has in itself, for example "Deutsch".</summary>
public sealed class UILanguageItem : View
{
    private const float Width = 270, Height = 92;

    private UILanguageItem(string language, ToggleGroup group) => (Language, Toggle) = (language, new Toggle { Group = group });

    public string Language { get; }

    public Toggle Toggle { get; }

    public static UILanguageItem Create(string language, ToggleGroup group)
    {
        var item = new UILanguageItem(language, group);
        var chosen = RaisedCard(Width, Height, Styles.CardDone, Look.Green.Deep, Piece("check-badge", 44, 47).At(1, 0, 8, -8)).At(0.5f, 0.5f);
        var plain = RaisedCard(Width, Height, Styles.CardChosen, Styles.CardLip).At(0.5f, 0.5f);
        return Group(Width, Height + 16, plain, chosen, Text(World.Terms.NameOf(language), Styles.RowHead, room: Width - 40).At(0.5f, 0.5f))
            .With(new HitArea(), item.Toggle, new ToggleCheckmark { CheckmarkOn = chosen, CheckmarkOff = plain },
                new ToggleEventSounds { ValueChangedSound = "ui_select" })
            .As(item);
    }
}
