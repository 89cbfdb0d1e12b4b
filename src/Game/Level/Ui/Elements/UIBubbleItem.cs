namespace Amberlyn.Level.Ui;

/// <summary>One order in a customer's bubble: a tile with the finished outfit.</summary>
public sealed class UIBubbleItem : View
{
    /// <summary>The scale of the node of this name is the size at which products are shown here.</summary>
    public const string ProductsName = "Container";

    public static readonly Vector2 Size = new(86, 148);

    private const float Margin = 7, BlinkTime = 0.5f;

    /// <summary>Outfits that are thinner than this, in design pixels, grow up to so many times.</summary>
    private const float MinWidth = 52, MaxGrowth = 1.4f;

    [StaticInject] private static IGameInstance _gameInstance = null!;

    private readonly object _dangerTweenTarget = new();
    private readonly UiNode _room = new UiNode("room").Stretch(Margin, Margin, Margin, Margin);

    public event Action<UIBubbleItem>? PointerDown;

    public Identity Identity { get; } = new() { ManualRegister = true };

    public UiNode RectTransform => (UiNode)Node;

    /// <summary>Everything on the tile.</summary>
    public UiNode IconsContainer { get; } = new UiNode("icons").With(new Clip()).Stretch();

    public Picture DangerImage { get; } = Image("Art/Ui/card-edge", 0, 0, Styles.Signal).Stretch();

    public string OrderId { get; private set; } = "";

    public bool ShowDanger
    {
        get;
        set
        {
            field = value;
            Tweens.Kill(_dangerTweenTarget);
            DangerImage.Enabled = value;
            if (value) Blink(DangerImage, _dangerTweenTarget);
        }
    }

    public static UIBubbleItem Create(string orderId)
    {
        var item = new UIBubbleItem { OrderId = orderId };
        Image($"Art/Ui/wish:{_gameInstance.CurrentCity}/{_gameInstance.CurrentSegment}", Size.X, Size.Y)
            .Add(item.IconsContainer.Add(item._room, item.DangerImage)).With(item, item.Identity);
        item.DangerImage.Enabled = false;
        return item;
    }

    /// <summary>
    /// Copies what is worn together, laid on one body, onto the tile, as large as fits. Outfits with trousers would be too thin to tell
    /// apart: they become larger, and the tile cuts off their legs.
    /// </summary>
    public void ShowProducts(IEnumerable<Node> products)
    {
        var frame = new Node(ProductsName);
        foreach (var product in products) frame.Add(product.Copy());
        _room.Add(frame);
        var size = UiUtility.Fit(frame, _room, _room.Size);
        var growth = Math.Clamp(MinWidth / size.X, 1, MaxGrowth);
        var top = _room.Box.Centre + new Vector2(0, size.Y / 2);
        frame.Scale *= growth;
        frame.Position = top + (frame.Position - top) * growth;
    }

    public void PointerDownExecute()
    {
        Tweens.Complete(this);
        Node.PunchScale(new Vector2(0.14f), 0.4f, vibrato: 6).Key(this);
        PointerDown?.Invoke(this);
    }

    /// <summary>Fades a warning in and out without end.</summary>
    internal static void Blink(Graphic image, object key)
    {
        image.Alpha = 0;
        image.Node.Animate(() => image.Alpha, alpha => image.Alpha = alpha, 1, BlinkTime)
            .Ease(Eases.Linear).Loops(-1, LoopKind.BackAndForth).Key(key);
    }
}
