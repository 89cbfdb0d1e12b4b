namespace Amberlyn.UiKit;

/// <summary>A tile with one garment to choose.</summary>
public sealed class WardrobeSelectorItem : Component
{
    private bool _isSelected;
    private Node? _icon;

    public event Action<WardrobeSelectorItem>? ButtonClickedEvent;

    public required Node SelectedBack { get; init; }

    public required UiNode IconContainer { get; init; }

    public required Button Button { get; init; }

    public string Id { get; private set; } = "";

    public bool IsSelected
    {
        get => _isSelected;
        set
        {
            _isSelected = value;
            Button.Interactable = !value;
            SelectedBack.Active = value;
        }
    }

    public void Init(string id, bool isSelected)
    {
        (Id, IsSelected) = (id, isSelected);
        var path = string.Format(Consts.Resources.Common.UiWardrobeIcons, id);
        _icon?.Destroy();
        _icon = Show(path, IconContainer);
        if (_icon is null) Log.Error($"Icon not exists: {path}");
    }

    public void ButtonClickedExecute() => ButtonClickedEvent?.Invoke(this);

    protected override void OnWake()
    {
        Button.Clicked += ButtonClickedExecute;
        IsSelected = _isSelected;
    }

    public static UiNode Create()
    {
        var chosen = Slot(200, "chosen").Add(Piece("check-badge", 54, 57).At(1, 1, 8, 8)).At(0.5f, 0.5f);
        var icon = Group(150, 160).At(0.5f, 0.5f, 0, -4);
        var button = Pressable(200, 203, Slot(200).At(0.5f, 0.5f), chosen, icon);
        return button.With(new WardrobeSelectorItem { SelectedBack = chosen, IconContainer = icon, Button = button });
    }
}

/// <summary>A category of the wardrobe; one that is not open yet shows its price in fabrics.</summary>
public sealed class UIWardrobeCategoryItem : Component
{
    public event Action<GarmentType>? ClickedEvent;

    public required GarmentType Type { get; init; }

    public required Label FabricsCount { get; init; }

    public required Node FabricsGroup { get; init; }

    public required Button Button { get; init; }

    public required Node SelectedBG { get; init; }

    public required Node UnselectedBG { get; init; }

    public void SetFabricsCount(int count) => FabricsCount.SetNumber(count);

    public void SetActiveFabricsGroup(bool isActive) => FabricsGroup.Active = isActive;

    public void SetActiveCheckmark(bool isActive)
    {
        SelectedBG.Active = isActive;
        UnselectedBG.Active = !isActive;
    }

    public void SetInteractable(bool interactable) => Button.Interactable = interactable;

    public void OnClicked() => ClickedEvent?.Invoke(Type);

    protected override void OnWake() => Button.Clicked += OnClicked;

    public static UiNode Create(GarmentType type, string title, string picture)
    {
        var check = Piece("check-badge", 60, 64).At(1, 0.5f, -34, 0);
        var chosen = RaisedCard(600, 198, Styles.CardDone, Look.Green.Deep, check).At(0.5f, 0.5f).Hidden();
        var plain = RaisedCard(600, 198, Styles.CardChosen, Styles.CardLip).At(0.5f, 0.5f);
        var garment = Image(picture, 150, 170).At(0, 0.5f, 36, 0);
        garment.Part.KeepShape = true;
        var count = Text("", Styles.Number);
        var fabrics = Row(8, Icon("Fabrics", 56), count);
        var button = Pressable(600, 206, chosen, plain, garment,
            Column(4, Text(title, Styles.Head), fabrics).Aligned(0, 0.5f).At(0, 0.5f, 216, 0));
        return button.With(new UIWardrobeCategoryItem
        {
            Type = type, FabricsCount = count, FabricsGroup = fabrics, Button = button, SelectedBG = chosen, UnselectedBG = plain,
        });
    }
}

/// <summary>A choice that grows when it is taken.</summary>
public sealed class UISkinItem : Component
{
    public required Button Button { get; init; }

    public required CanvasGroup Selection { get; init; }

    public float SelectedSize { get; init; } = 1.1f;

    public string ItemId { get; private set; } = "";

    public string SkinId { get; private set; } = "";

    public bool Selected
    {
        set
        {
            Button.Interactable = !value;
            Tweens.Kill(this);
            var seconds = value ? 0.2f : 0.1f;
            Button.Node.ScaleTo(value ? SelectedSize : 1, seconds).Ease(value ? Eases.BackOut : Eases.QuadOut).Key(this);
            Selection.FadeTo(value ? 1 : 0, seconds).Key(this);
        }
    }

    public void Setup(string itemId, string skinId) => (ItemId, SkinId) = (itemId, skinId);

    public static UiNode Create(string picture)
    {
        var selection = Group(150, 153, Slot(150, "chosen").At(0.5f, 0.5f)).With(new CanvasGroup { Alpha = 0 }).At(0.5f, 0.5f);
        var image = Image(picture, 110, 110).At(0.5f, 0.5f, 0, -3);
        image.Part.KeepShape = true;
        var button = Pressable(150, 153, Slot(150).At(0.5f, 0.5f), selection, image);
        return button.With(new UISkinItem { Button = button, Selection = selection.Get<CanvasGroup>()! });
    }
}
