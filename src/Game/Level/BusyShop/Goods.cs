namespace Amberlyn.Level.BusyShop;

/// <summary>Something on the bench that people want. A tap hands it to whoever is most impatient for it; then a new one is made.</summary>
internal sealed class Goods : Component, IPressHandler
{
    private const float MakingTime = 2;

    public required IReadOnlyList<string> Looks { get; init; }

    /// <summary>What people wear or carry when they have it.</summary>
    public required IReadOnlyList<string> Worn { get; init; }

    public required string Sound { get; init; }

    public required int Price { get; init; }

    public Node? Maker { get; init; }

    public Shop Shop { get; set; } = null!;

    public bool IsReady { get; private set; } = true;

    public void OnPress(PointerEvent pointer)
    {
        if (IsReady && Shop.Give(this)) return;
        World.Sound.Play("unable");
        if (!Tweens.IsTweening(Node)) Node.PunchPosition(new Vector2(0.06f, 0), 0.3f);
    }

    public void FlyTo(Vector2 world, Action arrived)
    {
        World.Sound.Play(Sound);
        var flying = Look(BusyShop.Bench + 3);
        Shop.Node.Children.Add(flying);
        flying.Position = Node.WorldPosition;
        flying.ScaleTo(0.7f, 0.4f);
        flying.JumpTo(world - new Vector2(0, 1), 1, 1, 0.4f).Ease(Eases.Linear).OnComplete(() =>
        {
            flying.Destroy();
            arrived();
        });
        IsReady = false;
        Node.Children[0].Scale = Vector2.Zero;
        if (Maker is not null) Node.After(0.4f, () => Maker.Get<Tool>()!.Work());
        Node.After(MakingTime, Restock);
    }

    public void Restock()
    {
        if (IsReady) return;
        IsReady = true;
        World.Sound.Play("work_done");
        Node.Children[0].ScaleTo(1, 0.3f).Ease(Eases.BackOut);
    }

    /// <summary>As it stands on the bench.</summary>
    public Node Look(int order = BusyShop.Bench + 2)
    {
        var look = new Node("Look");
        foreach (var picture in Looks) look.Children.Add(new Node { Components = { new Picture(picture) { Order = order } } });
        return look;
    }

    /// <summary>Made to fit the middle of a tile.</summary>
    public Node Icon(Vector2 room)
    {
        var look = Look();
        var box = look.Children.Select(piece => piece.WorldBox).Aggregate((all, piece) => all.Around(piece));
        var scale = Math.Min(room.X / box.Size.X, room.Y / box.Size.Y);
        look.Scale = new Vector2(scale);
        look.Position = -box.Centre * scale;
        return look;
    }
}

/// <summary>A machine that answers a tap.</summary>
internal sealed class Tool : Component, IPressHandler
{
    public required string Sound { get; init; }

    public void OnPress(PointerEvent pointer) => Work();

    public void Work()
    {
        World.Sound.Play(Sound);
        if (!Tweens.IsTweening(Node)) Node.PunchScale(new Vector2(0.04f, -0.04f), 0.6f);
    }
}
