namespace Amberlyn.Level.Ui;

/// <summary>Button for one of the looks that a new item can have. Nothing uses it yet.</summary>
public sealed class UIRewardSkinItem : View
{
    private const float SmallScale = 0.8f;

    private readonly UiNode _arrowIcon = Piece("arrow-up", 44, 66).At(0.5f, 1, 0, 80).Hidden();
    private readonly Ui<Picture> _selectedImage = Image("Art/Ui/card-edge", 0, 0, Look.Green.Deep).Stretch();

    public event Action<UIRewardSkinItem>? ClickedEvent;

    public string ItemId { get; private set; } = "";

    public string SkinId { get; private set; } = "";

    public bool ArrowVisible { get => _arrowIcon.Active; set => _arrowIcon.Active = value; }

    public bool Selected
    {
        get;
        set
        {
            field = value;
            var seconds = value ? 0.2f : 0.1f;
            Tweens.Kill(this);
            Node.ScaleTo(value ? 1 : SmallScale, seconds).Ease(value ? Eases.BackOut : Eases.QuadOut).Key(this);
            _selectedImage.Part.FadeTo(value ? 1 : 0, seconds).Key(this);
        }
    }

    public void Init(string itemId, string skinId) => (ItemId, SkinId) = (itemId, skinId);

    /// <summary>Shows a bouncing arrow at the button, to tell the player to choose.</summary>
    public void RunSelectAnim()
    {
        ArrowVisible = true;
        _arrowIcon.AnchoredMoveTo(new Vector2(0, 10), 0.5f).Relative().Loops(4, LoopKind.BackAndForth);
    }

    public void ClickedExecute() => ClickedEvent?.Invoke(this);

    public static UIRewardSkinItem Create(string? picture)
    {
        var item = new UIRewardSkinItem();
        item._selectedImage.Part.Alpha = 0;
        var look = picture is null ? null : Image(picture, 130, 130).At(0.5f, 0.5f);
        look?.Part.KeepShape = true;
        return Pressable(160, 160, Card(160, 160), look, item._selectedImage, item._arrowIcon).Clicked(item.ClickedExecute).As(item);
    }
}

/// <summary>Lets the player choose the look of a new item. Nothing uses it yet.</summary>
public sealed class UIRewardSkinsPanel : View
{
    private readonly List<UIRewardSkinItem> _items = [];
    private UIRewardSkinItem? _default;

    /// <param name="defaultSkin">Look whose button lies on top of the others until <see cref="SpreadItems"/> moves them apart.</param>
    public void Init(string itemId, IEnumerable<string> skins, string defaultSkin)
    {
        foreach (var skin in skins)
        {
            var item = UIRewardSkinItem.Create(UiUtility.GetProductionIcon(skin));
            Node.Add(item);
            item.Init(itemId, skin);
            item.ClickedEvent += Choose;
            _items.Add(item);
            if (skin == defaultSkin) _default = item;
        }
        if (_default is null) return;
        _items.Remove(_default);
        _items.Add(_default);
        _default.Node.PlaceLast();
    }

    public void SpreadItems()
    {
        foreach (var (index, item) in _items.Index())
        {
            var node = (UiNode)item.Node;
            var way = item == _default ? 0 : (node.Size.X + 5) * (index % 2 == 0 ? 1 : -1);
            node.AnchoredMoveTo(new Vector2(way, 0), 0.5f).Relative().OnComplete(item.RunSelectAnim);
        }
    }

    public static UIRewardSkinsPanel Create() => Group(160, 160).As(new UIRewardSkinsPanel());

    private void Choose(UIRewardSkinItem chosen)
    {
        foreach (var item in _items) (item.Selected, item.ArrowVisible) = (item == chosen, false);
        MessageRouter.Publish(new UseSkinMessage(IsReward: true, chosen.ItemId, chosen.SkinId));
    }
}
