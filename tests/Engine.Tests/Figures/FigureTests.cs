namespace Amberlyn.Tests.Figures;

public sealed class FigureTests
{
    private const float Frame = 1 / 60f;

    [Fact]
    public void ALoopIsCompleteAfterItsFirstPassAndReportsEveryPass()
    {
        using var world = new TestWorld();
        var idle = Show("GiftBox").Play("idle", loop: true)!;
        var passes = 0;
        idle.Completed += () => passes++;
        world.Run(idle.Duration - 0.05);
        Assert.Equal((false, 0), (idle.IsComplete, passes));
        world.Run(0.1);
        Assert.Equal((true, 1), (idle.IsComplete, passes));
        Assert.Equal(0.05, idle.Time, 0.01);
        world.Run(idle.Duration * 2);
        Assert.Equal(3, passes);
    }

    [Fact]
    public void ClipsWithoutALoopStopAtTheirLastPose()
    {
        using var world = new TestWorld();
        var drop = Show("GiftBox").Play("drop")!;
        var passes = 0;
        drop.Completed += () => passes++;
        world.Run(drop.Duration * 3);
        Assert.Equal((1, drop.Duration), (passes, drop.Time));
    }

    [Fact]
    public void ClipsStartedByAHandlerBeginInTheNextFrame()
    {
        using var world = new TestWorld();
        var box = Show("GiftBox");
        var drop = box.Play("drop")!;
        Playing? open = null;
        drop.Completed += () => open = box.Play("open");
        while (open is null) world.Step(Frame);
        Assert.Same(open, box.Current);
        Assert.Equal(0, open.Time);
        world.Step(Frame);
        Assert.Equal(Frame, open.Time, 0.0001f);
    }

    [Fact]
    public void ReplacedClipsRaiseNoEvents()
    {
        using var world = new TestWorld();
        var box = Show("GiftBox");
        var drop = box.Play("drop")!;
        drop.Completed += () => Assert.Fail("it was replaced");
        world.Step();
        box.Play("idle", loop: true);
        world.Run(drop.Duration * 2);
        Assert.False(drop.IsComplete);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void AFailingHandlerHarmsNoOtherFigure()
    {
        using var world = new TestWorld();
        var first = Show("GiftBox").Play("shake")!;
        var second = Show("GiftBox").Play("shake")!;
        first.Completed += () => throw new InvalidOperationException("on purpose");
        world.Run(first.Duration + 0.1);
        Assert.True(second.IsComplete);
        Assert.Contains("on purpose", Assert.Single(world.Errors));
    }

    [Fact]
    public void QueuedClipsFollowAtTheEndOfAPass()
    {
        using var world = new TestWorld();
        var box = Show("GiftBox");
        var idle = box.Play("idle", loop: true)!;
        box.Queue("shake");
        box.Queue("wait", loop: true);
        world.Run(idle.Duration + 0.05);
        Assert.Equal("shake", box.Current!.Clip);
        world.Run(box.Current.Duration);
        Assert.Equal("wait", box.Current!.Clip);
    }

    [Fact]
    public void EventsOfAClipAreRaisedOnceInOrder()
    {
        using var world = new TestWorld();
        var pin = Show("Pin");
        var told = new List<string>();
        pin.Event += (name, _) => told.Add(name);
        pin.Play("Level_passed");
        world.Run(5);
        Assert.Equal(["star", "turn", "land"], told);
    }

    [Fact]
    public void UnknownClipsAreLoggedAndIgnored()
    {
        using var world = new TestWorld();
        var pin = Show("Pin");
        var locked = pin.Play("Locked");
        Assert.Null(pin.Play("Level_99"));
        Assert.Same(locked, pin.Current);
        Assert.Contains(world.Lines, line => line.Text.Contains("Level_99"));
    }

    [Theory]
    [InlineData(false, 1f, 1f, 0.5)]
    [InlineData(false, 2f, 1f, 1)]
    [InlineData(false, 0f, 1f, 0)]
    [InlineData(false, 1f, 0f, 0)]
    [InlineData(true, 1f, 0f, 0.5)]
    public void ClipsFollowTheirSpeedAndTheGamesClock(bool real, float own, float game, double expected)
    {
        using var world = new TestWorld();
        var pin = Show("Pin");
        (pin.Real, pin.TimeScale, World.Clock.Scale) = (real, own, game);
        var still = pin.Play("Tier_1")!;
        world.Run(0.5);
        Assert.Equal(expected, still.Time, 0.001);
    }

    [Fact]
    public void NewPosesCountBeforeTheNextFrame()
    {
        using var world = new TestWorld();
        var lid = new Node("bow").With(new FollowPart("lid"));
        var box = new Figure("GiftBox");
        Scenes.Create("Test").Add(new Node("box").With(box).Add(lid));
        var closed = lid.Position;
        box.Play("open", blend: 0)!.Time = 1.2f;
        Assert.True(box.Locate("lid").Place.X > closed.X + 0.5f, "the lid lies beside the box");
        world.Step();
        Assert.Equal(box.Locate("lid"), (lid.Position, lid.Rotation));
    }

    [Fact]
    public void ClipsBeginInTheLastVisiblePose()
    {
        using var world = new TestWorld();
        var customer = Show("Customer");
        customer.SetSkins("mia");
        customer.Play("Idle_1");
        world.Run(0.5);
        var hand = customer.Locate("hand-l").Place;
        customer.Play("Joy_2")!.Time = 1.2f;
        Assert.Equal(hand, customer.Locate("hand-l").Place);
        world.Run(0.06);
        Assert.NotEqual(hand, customer.Locate("hand-l").Place);

        // Reuse the node for another customer: her first clip must not begin in the pose of the previous customer.
        customer.Node.Active = false;
        customer.Node.Active = true;
        customer.Play("Idle_1")!.Time = 0.5f;
        Assert.True(Vector2.Distance(hand, customer.Locate("hand-l").Place) < 0.001f);
    }

    [Fact]
    public void LaterSkinsReplaceEarlierOnesInTheirSlots()
    {
        using var world = new TestWorld();
        var kind = FigureKind.Get("Customer");
        Assert.Equal(["skirt-a"], Worn("mia", "mia/0"));
        Assert.Equal(["dress-rosa"], Worn("mia", "mia/0", "nobody knows this", "+dress-rosa"));
        Assert.Equal(["trousers-wide"], Worn("mia", "mia/0", "trousers-wide:plum"));
        Assert.Equal(["skirt-a"], Worn("mia", "mia/0", "trousers-wide", "belt", "skirt-a", "top-shirt"));
        // Leo buys for somebody else: he carries a bag instead of wearing the dress.
        Assert.Equal(["gift-bag"], Worn("leo", "+dress-rosa"));
        // Make-up leaves the earrings on, and he has nothing to carry.
        Assert.Equal(["hoops", "makeup"], Worn("edith", "+City_1/3/Makeup_1"));
        Assert.Empty(Worn("leo", "+City_1/3/Makeup_1"));

        string[] Worn(params string[] skins)
        {
            var costume = new Costume(kind, false, skins);
            string[] places = ["wear-bottom", "wear-hips", "wear-detail", "hold-l", "hold-r", "jewels", "makeup"];
            return [.. places.SelectMany(place => costume.Slots[costume.Skeleton.FindSlot(place)]).Select(piece => Path.GetFileNameWithoutExtension(piece.Painting.File)).Distinct()];
        }
    }

    [Fact]
    public void PicturesCanReplaceTheContentOfASlot()
    {
        using var world = new TestWorld();
        var customer = Show("Customer");
        customer.SetSkins("mia", "mia/0");
        var dressed = Painter.Paint().Vertices.Length;
        customer.SetPicture("wear-bottom", null);
        Assert.True(Painter.Paint().Vertices.Length < dressed, "still dressed");
        customer.SetPicture("wear-bottom", "Art/People/skirt-a#wear-bottom:honey");
        Assert.Equal(dressed, Painter.Paint().Vertices.Length);
        customer.Play("Walk", loop: true);
        world.Run(0.4);
        var swinging = Painter.Paint().Vertices.ToArray();
        customer.SetPicture("wear-bottom", "Art/People/skirt-a#wear-bottom:honey", isStiff: true);
        Assert.False(Painter.Paint().Vertices.SequenceEqual(swinging), "it still swings");
        customer.SetPicture("wear-bottom", "Art/People/nothing");
        customer.SetPicture("wing", "Art/People/skirt-a");
        Assert.True(Painter.Paint().Vertices.Length < dressed, "dressed in nothing");
        customer.SetSkins("mia", "mia/0");
        Assert.Equal(dressed, Painter.Paint().Vertices.Length);
        Assert.Equal(["There is no picture 'Art/People/nothing'"], world.Errors);
    }

    [Fact]
    public void FiguresStayVisibleWhileTheyChangeClothes()
    {
        using var world = new TestWorld();
        var customer = Show("Customer");
        customer.SetSkins("mia", "mia/0");
        world.RunUntil(() => Painter.Paint(isComplete: false).Vertices.Length > 0);
        for (var outfit = 1; outfit < 100; outfit++)
        {
            customer.SetSkins("mia", $"mia/{outfit % 3}", outfit % 2 == 0 ? "skirt-a:teal" : "skirt-a:honey");
            Assert.NotEqual(0, Painter.Paint(isComplete: false).Vertices.Length);
        }
    }

    [Fact]
    public void FiguresAndParticlesAllocateNothing()
    {
        using var world = new TestWorld();
        foreach (var name in FigureKind.Get("Customer").People.Keys.Take(8))
        {
            var customer = Show("Customer");
            customer.SetSkins(name, name + "/0");
            customer.Play("Impatience", loop: true);
        }
        foreach (var recipe in new[] { "Steam", "Hearts" }) Scenes.Active.Add(new Node(recipe).With(new Particles(recipe)));
        for (var i = 0; i < 200; i++) Draw();
        Assert.Equal(0, Garbage.Of(60, Draw));

        static void Draw()
        {
            World.Step(Frame);
            Painter.Paint();
        }
    }

    private static Figure Show(string name)
    {
        var figure = new Figure(name);
        (Scenes.Find("Test") ?? Scenes.Create("Test")).Add(new Node(name).With(figure));
        return figure;
    }
}
