namespace Amberlyn.UiKit;

/// <summary>
/// Lets developers choose a skin for the figure on the same node, with a list, a search field or the arrow keys. Nothing uses it yet.
/// </summary>
public sealed class SkinEditorHelper : Component
{
    private readonly List<string> _skins = [];
    private readonly Dictionary<string, Ui<Toggle>> _rows = [];
    private readonly Ui<TextField> _search = Field(300, "Search");
    private readonly Ui<Label> _shown = Text("", Styles.Small, room: 300);
    private int _index;

    public string BodySkin { get; init; } = "Body/body_01";

    public string HairSkin { get; init; } = "Hair/hair_body_01";

    /// <summary>Node to which the list and the search field are added.</summary>
    public required UiNode Panel { get; init; }

    public string Skin => _skins[_index];

    protected override void OnWake()
    {
        _skins.AddRange(Get<Figure>()!.Skins);
        var list = Column(4).Aligned(0, 0);
        foreach (var skin in _skins) list.Add(_rows[skin] = Row(skin));
        var view = Group(300, 600, list.At(0, 0)).With(new Clip(), new HitArea(), new ScrollView(list));
        Panel.Add(Column(12, _search, view, _shown));
        _search.Part.Changed += Filter;
        ApplySkin();
    }

    protected override void OnUpdate()
    {
        var step = World.Input.Steps % _skins.Count;
        if (step != 0) Choose((_index + step + _skins.Count) % _skins.Count);
    }

    public void ApplySkin()
    {
        foreach (var (skin, row) in _rows) row.Part.SetSilently(skin == Skin);
        _shown.Part.Text = Skin;
        Get<Figure>()!.SetSkins(BodySkin, HairSkin, Skin);
    }

    private Ui<Toggle> Row(string skin)
    {
        var chosen = Image("Art/Ui/card", 0, 0, Styles.CardLit).Stretch();
        var toggle = new Toggle();
        toggle.Changed += _ => Choose(_skins.IndexOf(skin));
        return new Ui<Toggle>(toggle) { Size = new Vector2(300, 40) }.With(toggle, new HitArea(), new ToggleCheckmark { CheckmarkOn = chosen })
            .Add(chosen, Text(skin, Styles.Small, room: 280).At(0, 0.5f, 10));
    }

    private void Choose(int index)
    {
        _index = index;
        ApplySkin();
    }

    private void Filter(string search)
    {
        foreach (var (skin, row) in _rows) row.Active = skin.Contains(search, StringComparison.OrdinalIgnoreCase);
    }
}
