using Amberlyn.UiKit;

namespace Amberlyn.Level.BusyShop;

/// <summary>Waits, loses patience, and is happy again when tapped.</summary>
internal sealed class Guest : Component, IClickHandler
{
    private static readonly string[] Waiting = ["Idle_1", "Affair_1", "Idle_2", "Affair_2"];

    public required Figure Figure { get; init; }

    public required WishBubble Bubble { get; init; }

    public required float Patience { get; set; }

    public void OnClick(PointerEvent pointer)
    {
        Patience = 1;
        World.Sound.Play("client_happy");
        Figure.Play("Joy_1");
        Bubble.PunchScale(new Vector2(0.08f), 0.3f).Real();
        Node.Children.Add(new Node("Coins") { Position = new Vector2(0, 2), Components = { new Particles("Coins") { Order = 150 } } });
    }

    protected override void OnUpdate()
    {
        Patience = Math.Max(0, Patience - World.Clock.Delta / 60);
        Bubble.Show(Patience);
        if (Figure.Current is not { IsComplete: false }) Figure.Play(Patience < 0.3f ? "Impatience" : World.Chance.Pick(Waiting));
    }
}

/// <summary>Crosses the shop again and again.</summary>
internal sealed class Stroller : Component
{
    private const float Speed = 2.6f;

    public required Vector2 From { get; init; }

    public required Vector2 To { get; init; }

    /// <summary>Share of the way that lies behind at the start.</summary>
    public required float Late { get; init; }

    public required Figure Figure { get; init; }

    protected override void OnStart()
    {
        Figure.Play("Walk", loop: true);
        Figure.TimeScale = Speed / 5.46f * 1.4f;
        Node.Position = Vector2.Lerp(From, To, Late);
    }

    protected override void OnUpdate()
    {
        var way = To - Node.Position;
        var step = Speed * World.Clock.Delta;
        Node.Position = way.Length() <= step ? From : Node.Position + Vector2.Normalize(way) * step;
    }
}

/// <summary>Answers a tap with a sound and a little jump.</summary>
internal sealed class Bounce : Component, IPressHandler
{
    public required string Sound { get; init; }

    public void OnPress(PointerEvent pointer)
    {
        World.Sound.Play(Sound);
        if (!Tweens.IsTweening(Node)) Node.PunchScale(new Vector2(0.05f, -0.05f), 0.3f);
    }
}

/// <summary>What a customer wants, and how long they will wait for it.</summary>
internal sealed class WishBubble : UiNode
{
    private static readonly (float Below, Colour Colour)[] Moods = [(0.33f, "#DB2E55"), (0.66f, "#F39A22"), (2, "#5FB238")];

    private readonly Ui<Picture> _patience = Kit.Image("Art/Ui/card", 17, 0);

    public WishBubble(string[] wishes) : base("Bubble")
    {
        Size = new Vector2(147, 206);
        Pivot = Vector2.Zero;
        AnchoredPosition = new Vector2(46, 372);
        _patience.Pivot = new Vector2(0.5f, 0);
        var tiles = Kit.Column(4).At(0, 0, 12, 10);
        foreach (var wish in wishes)
        {
            var picture = Kit.Image(wish, 0, 0);
            picture.Part.KeepShape = true;
            tiles.Carry(Kit.Card(98, (148 - 4 * (wishes.Length - 1)) / wishes.Length, "#FBE6D6", picture.Stretch(6, 6, 6, 6)));
        }
        this.Carry(Kit.Image("Art/Ui/bubble", 147, 168).At(0, 0), tiles, Kit.Card(19, 148, "#CBAFC0").At(1, 0, -12, 10).Carry(_patience.At(0.5f, 1, 0, -1)));
    }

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
