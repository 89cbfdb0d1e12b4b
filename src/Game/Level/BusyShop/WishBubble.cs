namespace Amberlyn.Level.BusyShop;

/// <summary>What somebody wants, and how long she will wait for it.</summary>
internal sealed class WishBubble : UiNode
{
    private static readonly (float Below, Colour Colour)[] Moods = [(0.33f, "#DB2E55"), (0.66f, "#F39A22"), (2, "#5FB238")];

    private readonly Dictionary<Goods, UiNode> _tiles = [];
    private readonly Ui<Picture> _patience = Image("Art/Ui/card", 17, 0);

    public WishBubble(IReadOnlyCollection<Goods> wishes) : base("Bubble")
    {
        Size = new Vector2(147, 206);
        Pivot = Vector2.Zero;
        AnchoredPosition = new Vector2(46, 372);
        _patience.Pivot = new Vector2(0.5f, 0);
        var tiles = Column(4).At(0, 0, 12, 10);
        foreach (var wish in wishes)
        {
            var size = new Vector2(98, (148 - 4 * (wishes.Count - 1)) / wishes.Count);
            tiles.Add(_tiles[wish] = Card(size.X, size.Y, "#FBE6D6", wish.Icon(size - new Vector2(14))));
        }
        this.Add(Image("Art/Ui/bubble", 147, 168).At(0, 0), tiles, Card(19, 148, "#CBAFC0").At(1, 0, -12, 10).Add(_patience.At(0.5f, 1, 0, -1)));
    }

    public Node TileOf(Goods wish) => _tiles[wish];

    public void Tick(Goods wish)
    {
        var mark = Piece("check-badge", 50).At(0.5f, 0.5f);
        _tiles[wish].Add(mark);
        mark.PunchScale(new Vector2(0.3f), 0.3f);
    }

    public void Open()
    {
        Scale = Vector2.Zero;
        this.ScaleTo(1, 0.3f).Ease(Eases.BackOut);
    }

    public void Close() => this.ScaleTo(0, 0.2f).Ease(Eases.BackIn).Delay(0.4f).OnComplete(Destroy);

    public void Show(float share)
    {
        _patience.Size = new Vector2(17, MathF.Round(146 * share));
        foreach (var (below, colour) in Moods)
        {
            if (share >= below) continue;
            _patience.Part.Tint = colour;
            break;
        }
    }
}
