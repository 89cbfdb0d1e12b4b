namespace Amberlyn.Level.Ui;

/// <summary>Tile with one order in a customer's bubble. Shows the finished outfit.</summary>
public sealed class UIBubbleItem : View
{
    /// <summary>Name of the node that contains the products. A product that flies to the tile is scaled to fit this node.</summary>
    public const string ProductsName = "Container";

    public static readonly Vector2 Size = new(86, 148);

    private const float Margin = 7, BlinkTime = 0.5f;

    /// <summary>
    /// Thin outfits are enlarged to the width <see cref="MinWidth"/>, in design pixels, but at most by the factor <see cref="MaxGrowth"/>.
    /// </summary>
    private const float MinWidth = 52, MaxGrowth = 1.4f;

    [StaticInject] private static IGameInstance _gameInstance = null!;

    private readonly object _dangerTweenTarget = new();
    private readonly UiNode _room = new UiNode("room").Stretch(Margin, Margin, Margin, Margin);

    public event Action<UIBubbleItem>? PointerDown;

    public Identity Identity { get; } = new() { ManualRegister = true };

    public UiNode RectTransform => (UiNode)Node;

    /// <summary>Container of all pictures on the tile.</summary>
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
    /// Copies the products of an outfit onto the tile, arranged as they are worn and as large as fits. Thin outfits, for example with trousers, would
    /// be hard to tell apart: they are enlarged further, and cut off at the bottom.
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

    /// <summary>Makes a picture fade in and out as a warning, until the tweens with this key are killed.</summary>
    internal static void Blink(Graphic image, object key)
    {
        image.Alpha = 0;
        image.Node.Animate(() => image.Alpha, alpha => image.Alpha = alpha, 1, BlinkTime)
            .Ease(Eases.Linear).Loops(-1, LoopKind.BackAndForth).Key(key);
    }
}
