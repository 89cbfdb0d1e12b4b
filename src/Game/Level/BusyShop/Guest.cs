using Amberlyn.Looks;

namespace Amberlyn.Level.BusyShop;

internal enum Stay { Coming, Waiting, Leaving }

/// <summary>Somebody in the shop: comes through the door, waits for what she wants or only looks round, and leaves.</summary>
internal sealed class Guest : Component, IClickHandler
{
    /// <summary>Where people appear and disappear, in the measures of the design.</summary>
    public const float Street = 30, FarEnd = 2330, BackLane = 648;

    private const float Speed = 3.4f, FrontLane = 686, Row = 745, Endurance = 50;

    private static readonly Vector2 Door = new(225, 604), Mat = new(236, 640);
    private static readonly string[] Idle = ["Idle_1", "Affair_1", "Idle_2", "Affair_2"];

    private readonly List<Goods> _wishes = [], _got = [];
    private int _coming;
    private Vector2 _end;
    private WishBubble? _bubble;
    private Figure _figure = null!;

    public required Shop Shop { get; init; }

    public required string Name { get; init; }

    public required int Outfit { get; init; }

    public Stay Stay { get; private set; }

    /// <summary>Where she waits, or is going to.</summary>
    public float? Place { get; private set; }

    /// <summary>Whoever comes in lets her out first.</summary>
    public bool NeedsDoor => Stay == Stay.Leaving && Node.Position.X < Stage.Point(700, 0).X;

    /// <summary>1 = just arrived, 0 = leaves angrily.</summary>
    public float Patience { get; set; } = 1;

    public bool Wants(Goods goods) => _bubble is not null && _wishes.Contains(goods);

    /// <summary>Takes the first free place that she passes, or goes on into the next room.</summary>
    public void Come(float from)
    {
        Show(back: false);
        var way = from > Door.X ? Begin(new(from, FrontLane)) : Begin(new(from, Door.Y), Door, Mat, new(330, FrontLane));
        foreach (var place in Shop.Places)
        {
            if (place - 40 < from) continue;
            Walk(way, new(place - 40, FrontLane));
            way.Call(() =>
            {
                if (!Shop.IsFree(place)) return;
                way.Kill();
                Place = place;
                Begin(new Vector2(place - 40, FrontLane), new Vector2(place, Row)).OnComplete(() => Stand(place, 1));
            });
        }
        Walk(way, new(FarEnd, FrontLane)).OnComplete(Go);
    }

    public void Stand(float place, float patience)
    {
        (Place, Patience, Stay) = (place, patience, Stay.Waiting);
        Node.Position = Stage.Point(place, Row);
        if (_figure is null) Show(back: false);
        _figure!.Play(World.Chance.Pick(Idle));
        while (_wishes.Count < World.Chance.Range(1, 3))
            if (World.Chance.Pick(Shop.Goods) is var wish && !_wishes.Contains(wish)) _wishes.Add(wish);
        _bubble = new WishBubble(_wishes);
        Node.Children.Add(new UiNode("Canvas") { Components = { new Canvas { Order = -1 } }, Children = { _bubble } });
        _bubble.Open();
        World.Sound.Play("task_appear");
    }

    public void Leave(Vector2 from)
    {
        Stay = Stay.Leaving;
        Place = null;
        Show(back: true);
        Begin(from, new(Math.Max(320, from.X - 70), BackLane), new(320, BackLane), Mat, Door, new(Street, Door.Y)).OnComplete(Go);
    }

    /// <summary>It flies over to her; she pays when she has it.</summary>
    public void Take(Goods goods)
    {
        _wishes.Remove(goods);
        _coming++;
        goods.FlyTo(_bubble!.TileOf(goods).WorldPosition, () =>
        {
            _coming--;
            _got.Add(goods);
            _bubble!.Tick(goods);
            Patience = Math.Min(1, Patience + 0.25f);
            Shop.Hud.Earn(goods.Price, Node.WorldPosition + new Vector2(0, 2.4f));
            if (_wishes.Count + _coming == 0) End("Joy_1", "client_happy");
        });
    }

    /// <summary>A tap on her hands her the first thing that is there.</summary>
    public void OnClick(PointerEvent pointer)
    {
        if (_bubble is not null && _wishes.Find(static wish => wish.IsReady) is { } wish) Take(wish);
    }

    protected override void OnUpdate()
    {
        var y = 540 - Node.Position.Y * Screen.PixelsPerUnit;
        var scale = 0.62f + Math.Clamp((y - Door.Y) / (Row - Door.Y), 0, 1) * 0.38f;
        Node.Scale = new Vector2(scale);
        _figure.Order = y <= Door.Y + 1 ? BusyShop.Outside : (int)y;
        // The standing foot must not slide.
        _figure.TimeScale = Stay == Stay.Waiting ? 1 : Speed / 5.46f / scale;
        if (_bubble is null) return;
        Patience = Math.Max(0, Patience - World.Clock.Delta / Endurance);
        _bubble.Show(Patience);
        if (_figure.Current is not { IsComplete: false }) _figure.Play(Patience < 0.3f ? "Impatience" : World.Chance.Pick(Idle));
        if (Patience <= 0 && _coming == 0) End("Angry", "fail");
    }

    private void End(string clip, string sound)
    {
        Shop.Hud.Count(happy: clip != "Angry");
        World.Sound.Play(sound);
        _bubble!.Close();
        _bubble = null;
        // She is painted from behind while she still rejoices.
        World.Content.Preload(Person(back: true));
        Node.Run(async () =>
        {
            var playing = _figure.Play(clip)!;
            await Wait.Until(() => playing.IsComplete);
            Leave(new Vector2(Place!.Value, Row));
        });
    }

    private void Go()
    {
        Shop.Left(this);
        Node.Destroy();
    }

    private void Show(bool back)
    {
        _figure?.Node.Destroy();
        var person = Person(back);
        _figure = person.Get<Figure>()!;
        Node.Children.Add(person);
        person.PlaceFirst();
    }

    private Node Person(bool back) => People.Create(Name, Outfit, back, _got.SelectMany(goods => goods.Worn));

    private Sequence Begin(Vector2 from, params ReadOnlySpan<Vector2> way)
    {
        _end = from;
        Node.Position = Stage.Point(from.X, from.Y);
        _figure.Play("Walk", loop: true);
        var walk = Node.Sequence();
        foreach (var point in way) Walk(walk, point);
        return walk;
    }

    private Sequence Walk(Sequence way, Vector2 to)
    {
        var length = Vector2.Distance(_end, to) / Screen.PixelsPerUnit;
        _end = to;
        return way.Append(Node.MoveTo(Stage.Point(to.X, to.Y), length / Speed).Ease(Eases.Linear));
    }
}
