namespace Amberlyn.Level.Ui;

/// <summary>Button for one of the items in a <see cref="UISharedSelector"/>.</summary>
public sealed class UISelectorItem : View
{
    private readonly Identity _identity = new();
    private readonly Ui<Picture> _icon = Image("", 100, 100);

    public string Id { get; private set; } = "";

    public void Init(string id, Identity parentIdentity)
    {
        Id = id;
        _identity.Set($"{parentIdentity.Group}_{parentIdentity.Id}", $"Item_{id}");
        _icon.Part.Key = UiUtility.GetSelectorIcon(id);
        _icon.Part.Enabled = _icon.Part.Key is not null;
    }

    public static UISelectorItem Create(Action<UISelectorItem> clicked)
    {
        var item = new UISelectorItem();
        item._icon.Part.KeepShape = true;
        return Pressable(124, 126, Slot(124), item._icon.At(0.5f, 0.5f, 0, -4)).Clicked(() => clicked(item)).With(item._identity).As(item);
    }
}

/// <summary>List of items beside a station, from which the player chooses one. Nothing but a sample uses it yet.</summary>
public class UISharedSelector : UIBehaviourElement
{
    private readonly Ui<Stack> _container = Row(12);
    private readonly Identity _identity = new() { Group = "UI_Selector" };
    private readonly List<UISelectorItem> _items = [];

    public UISharedSelector() => TweenContainer = new CanvasGroup();

    protected Action<string>? Callback { get; private set; }

    public virtual void Init(string parentEntityId, IReadOnlyList<string> items, Action<string> callback)
    {
        Cleanup();
        _identity.Id = parentEntityId;
        Callback = callback;
        foreach (var id in items)
        {
            var item = UISelectorItem.Create(ItemClickedExecute);
            _container.Add(item);
            item.Init(id, _identity);
            _items.Add(item);
        }
    }

    public void Cleanup()
    {
        foreach (var item in _items) item.Node.Destroy();
        _items.Clear();
    }

    public void ItemClickedExecute(UISelectorItem item) => Callback?.Invoke(item.Id);

    [Template(UIElementsBehaviour.Folder + nameof(UISharedSelector))]
    private static UiNode Create() => new UISharedSelector().Assemble();

    protected UiNode Assemble(UiNode? blocker = null) =>
        new UiNode().With(this, _identity).Add(blocker, Behind("Art/Ui/speech", _container.Padded(24, 18, 24, 18)).With(TweenContainer!));
}
