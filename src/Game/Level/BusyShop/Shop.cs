using Amberlyn.Looks;

namespace Amberlyn.Level.BusyShop;

/// <summary>Lets people in and out, and finds out who gets what.</summary>
internal sealed class Shop : Component
{
    private const int Most = 2, Crowd = 9;
    private const float Gap = 1.8f;

    /// <summary>Where people wait, in the measures of the design.</summary>
    public static readonly IReadOnlyList<float> Places = [400, 785, 1165, 1545];

    private readonly List<Guest> _guests = [];
    private readonly IReadOnlyList<string> _names = People.Names;
    private double _next = Gap;

    public required IReadOnlyList<Goods> Goods { get; init; }

    public Hud Hud { get; set; } = null!;

    /// <summary>False when nobody wants it.</summary>
    public bool Give(Goods goods)
    {
        var customer = _guests.Where(guest => guest.Wants(goods)).MinBy(guest => guest.Patience);
        customer?.Take(goods);
        return customer is not null;
    }

    public void Cheer()
    {
        foreach (var guest in _guests) guest.Patience = 1;
    }

    public void Restock()
    {
        foreach (var goods in Goods) goods.Restock();
    }

    public bool IsFree(float place) => !_guests.Exists(guest => guest.Place == place);

    public void Left(Guest guest) => _guests.Remove(guest);

    protected override void OnStart()
    {
        // The game begins in the middle of the day.
        for (var i = 0; i < Places.Count; i++) Add().Stand(Places[i], patience: 1 - i * 0.2f);
        foreach (var x in new[] { 640, 1700 }) Add().Come(x);
        foreach (var x in new[] { 980, 2050 }) Add().Leave(new Vector2(x, Guest.BackLane));
    }

    protected override void OnUpdate()
    {
        if (World.Input.Back) Hud.Pause.Toggle();
        if (World.Clock.Time < _next || _guests.Count >= Crowd || _guests.Exists(static guest => guest.NeedsDoor)) return;
        _next = World.Clock.Time + Gap;
        if (Count(Stay.Leaving) < Most) Add().Leave(new Vector2(Guest.FarEnd, Guest.BackLane));
        if (Count(Stay.Coming) < Most) Add().Come(Guest.Street);
    }

    protected override void OnDestroy() => World.Clock.Scale = 1;

    private int Count(Stay stay)
    {
        var count = 0;
        foreach (var guest in _guests)
            if (guest.Stay == stay) count++;
        return count;
    }

    private Guest Add()
    {
        var names = _names.Where(name => !_guests.Exists(guest => guest.Name == name)).ToArray();
        var guest = new Guest { Shop = this, Name = World.Chance.Pick(names), Outfit = World.Chance.Range(0, 2) };
        _guests.Add(guest);
        Node.Children.Add(new Node(guest.Name)
        {
            Tag = Door.Watches,
            Components = { guest, new BoxCollider { Size = new Vector2(1.3f, 4.4f), Offset = new Vector2(0, 2.2f) } },
        });
        return guest;
    }
}
