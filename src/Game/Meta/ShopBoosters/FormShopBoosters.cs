namespace Amberlyn.Meta.ShopBoosters;

/// <summary>Sells a pack of one kind of booster for gems.</summary>
public sealed class FormShopBoosters : BackForm
{
    private const float IconSize = 210;

    private readonly Ui<Label> _count = Text("", Styles.Outlined(44, Styles.Cover));
    private readonly Ui<Label> _price = Text("", Styles.Outlined(50, Look.Green.Deep));
    private readonly UiNode _countPill, _buy = Text(ScriptTerms.BUY, Styles.Outlined(50, Look.Green.Deep), room: 180), _gem = Kit.Icon("Gems", 60);

    public FormShopBoosters() => _countPill = Image("Art/Ui/pill", 96, 60).Add(_count.At(0.5f, 0.5f, 0, -2)).At(1, 1, 45, 15);

    public event Action<string>? BuyBoosterEvent;

    public Window Window { get; } = new(760, 690, "");

    public IconBehaviour Icon { get; } = RewardIcon(IconSize);

    public Label Description { get; } = Text("", wrap: 560);

    public string BoosterId { get; private set; } = "";

    public void Init(string id, string title, string description, int count, int price)
    {
        BoosterId = id;
        Icon.LoadIcon(RewardTypes.Booster, id, isBigIcon: true);
        (Window.Title.Text, Description.Text, _count.Part.Text) = (title, description, $"x{count}");
        _countPill.Active = count > 1;
        _buy.Active = _gem.Active = price > 0;
        if (price > 0) _price.Part.SetNumber(price);
        else _price.Part.Term = ScriptTerms.FREE;
    }

    public void BuyBoosterExecute() => BuyBoosterEvent?.Invoke(BoosterId);

    [Template(UIManager.Folder + FormNames.ShopBoosters)]
    internal static Node Create()
    {
        var form = new FormShopBoosters { ShowFader = true };
        var buy = Pill(Look.Green, 400, 112, Row(14, form._buy, form._gem, form._price))
            .Clicked(form.BuyBoosterExecute).Costly().With(new Identity("UI_Button", "BoosterBuy"));
        form.Window.Body.Add(Group(IconSize, IconSize, Piece("burst", 380).At(0.5f, 0.5f), form.Icon, form._countPill), form.Description, buy);
        return form.Window.AsForm(form, new FormShopBoostersMediator());
    }
}
