/*
 * Tests the registry through which nodes are found by group, id and index. Add puts an Identity on
 * a new node of the scene; the tests then rename, hide or destroy it and ask IdentityManager
 * again. The last test checks which area an identity covers.
 */
namespace Amberlyn.Tests.Framework;

public sealed class IdentityTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly Node _root = Scenes.Create("Scene");

    [Fact]
    public void OnlyActiveNodesAreFoundByTheirCurrentName()
    {
        var coins = Add("UI_CoinsPanel", "Root");
        Add("UI_GemsPanel", "Root");
        // Both panels match the two patterns; the one added first is returned.
        Assert.Same(coins, IdentityManager.GetIdentity("Panel$", "oo", useRegex: true));

        coins.Node.Active = false;
        Assert.Null(IdentityManager.GetIdentity("UI_CoinsPanel", "Root"));
        // The group disappears together with its last active identity.
        Assert.DoesNotContain("UI_CoinsPanel", IdentityManager.Groups.Keys);

        coins.Set("UI_CoinsPanel", "Count");
        coins.Node.Active = true;
        coins.Index = 3;
        // A search without an index does not find an identity with index 3.
        Assert.Null(IdentityManager.GetIdentity("UI_CoinsPanel", "Count"));
        Assert.Same(coins, IdentityManager.GetIdentity("UI_CoinsPanel", "Count", 3));
    }

    [Fact]
    public void DuplicateNamesStayWithTheFirstIdentity()
    {
        var first = Add("Entity", "Steamer_1");
        var second = Add("Entity", "Steamer_1");
        // Removing the duplicate must not remove the first identity, which has the same name.
        second.Node.Destroy();
        Assert.Same(first, Assert.Single(IdentityManager.GetIdentities("Entity", "Steamer_1")!));
        Assert.Null(IdentityManager.GetIdentities("Entity", "Steamer_2"));
    }

    [Fact]
    public void WorldRectCoversTheColliderOrTheVisiblePictures()
    {
        var station = Add("Entity", "Steamer_1");
        Assert.Equal(Vector2.Zero, station.WorldRect.Size);
        station.Node.Add(
            new Node { Position = new Vector2(1, 2) }.With(new Picture("Art/Ui/card")), new Node().With(new Picture("Art/Ui/panel#Plain")).Hidden());
        var seen = station.Node.Children[0].WorldBox;
        // Only the visible picture counts; the hidden one does not enlarge the area.
        Assert.Equal((seen, true), (station.WorldRect, seen.Size.X > 0));
        // Once there is a collider, its size replaces that of the pictures.
        station.Node.With(new BoxCollider { Size = new Vector2(2, 3) });
        Assert.Equal(new Vector2(2, 3), station.WorldRect.Size);

        // A node without a size of its own is as large as the picture on its child node.
        var bubble = new Identity("UI", "Bubble");
        var card = Image("Art/Ui/card", 200, 100);
        TestWorld.Show(new UiNode { Components = { bubble }, Children = { card } });
        Assert.Equal(card.WorldBox, bubble.WorldRect);
    }

    public void Dispose() => _world.Dispose();

    private Identity Add(string group, string id)
    {
        var identity = new Identity(group, id);
        _root.Children.Add(new Node { Components = { identity } });
        return identity;
    }
}
