using Amberlyn.Level.Effects;

namespace Amberlyn.Tests.Level;

public sealed class GameAnimationTests : IDisposable
{
    private readonly LoadedGame _game = new();
    private readonly Scene _scene = Scenes.Create("Game");

    public GameAnimationTests() => Amberlyn.Looks.PicturePaths.Register();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ProductsFlyToTheirOrderAndItsIconIsRemovedOnce()
    {
        var removed = new List<int>();
        MessageRouter.Subscribe<OrderIconRemovedMessage>(message => removed.Add(message.OrderIconHashCode));
        var shown = new Node("Container") { Scale = new Vector2(20), Children = { Piece() } };
        var icon = new UiNode { Size = new Vector2(100), Children = { new UiNode { Children = { shown } } } };
        TestWorld.Show(icon);
        var stand = new Node { Scale = new Vector2(0.6f), Position = new Vector2(3, -2), Children = { Piece(), Piece(), Piece() } };
        _scene.Children.Add(stand);
        // Move the icon at the same time, as a bubble does.
        icon.AnchoredMoveTo(Vector2.Zero, 0.2f);
        foreach (var piece in stand.Children) GameAnimations.ItemToOrder(piece, icon);
        var flying = Scenes.Active.Children.Where(node => node.Name == "~Animated").ToArray();
        Assert.Equal(3, flying.Length);
        Assert.All(flying, copy => Assert.Equal((stand.Position, stand.Scale), (copy.Position, copy.Scale)));

        _game.World.Run(0.1);
        MessageRouter.Publish(new GameMainStateOnExitMessage());
        Assert.All(flying, copy => Assert.False(copy.Active));
        MessageRouter.Publish(new GameMainStateOnEnterMessage());
        _game.World.Run(0.18);
        Assert.All(flying, copy => Assert.Equal(0.2f, copy.Scale.X, 0.001f));
        _game.World.Run(0.1);
        Assert.All(flying, copy => Assert.False(copy.IsAlive));
        _game.World.Run(1);
        Assert.Equal([icon.GetHashCode()], removed);
        Assert.False(icon.IsAlive);
        Assert.Equal(0, Tweens.Count);
    }

    [Fact]
    public void ASequenceRemovesTheIconsThatAreLeft()
    {
        var removed = new List<int>();
        MessageRouter.Subscribe<OrderIconRemovedMessage>(message => removed.Add(message.OrderIconHashCode));
        UiNode[] icons = [new(), new()];
        var sequence = _scene.Sequence();
        foreach (var icon in icons)
        {
            TestWorld.Show(icon);
            GameAnimations.RemoveOrderIcon(icon, sequence);
        }
        _game.World.Run(0.1);
        icons[0].Destroy();
        _game.World.Run(sequence.Duration);
        Assert.Equal([icons[1].GetHashCode()], removed);
        Assert.False(icons[1].IsAlive);
    }

    [Fact]
    public void EntitiesPulseInTurnAndTheirCopiesTogether()
    {
        var interval = _game.Data.GetPlayTipsInterval(1);
        var things = new[] { ("A", 0), ("A", 1), ("B", 0) }.Select(name => new Identity("Entity", name.Item1, name.Item2)).ToArray();
        foreach (var thing in things) _scene.Children.Add(new Node { Scale = new Vector2(0.5f), Components = { thing } });
        GameAnimations.PingObjects(things, simultaneously: false, delay: 0, pingCount: 1);
        // A second call for the first entity must not disturb the animation that is running.
        GameAnimations.PingObjects(things[0].Node);
        _game.World.Run(0.2 + 1 / 60f);
        Assert.Equal([0.55f, 0.55f, 0.5f], things.Select(thing => MathF.Round(thing.Node.Scale.X, 2)));
        _game.World.Run(interval);
        Assert.Equal([0.5f, 0.5f, 0.55f], things.Select(thing => MathF.Round(thing.Node.Scale.X, 2)));
    }

    private static Node Piece() => new() { Components = { new Picture("Art/People/dress-party") } };
}
