namespace Amberlyn.Tests.Framework;

public sealed class IdentityTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly Node _root = Scenes.Create("Scene");

    [Fact]
    public void OnlyWhatIsActiveCanBeFoundUnderItsPresentName()
    {
        var coins = Add("UI_CoinsPanel", "Root");
        Add("UI_GemsPanel", "Root");
        Assert.Same(coins, IdentityManager.GetIdentity("Panel$", "oo", useRegex: true));

        coins.Node.Active = false;
        Assert.Null(IdentityManager.GetIdentity("UI_CoinsPanel", "Root"));
        Assert.DoesNotContain("UI_CoinsPanel", IdentityManager.Groups.Keys);

        coins.Set("UI_CoinsPanel", "Count");
        coins.Node.Active = true;
        coins.Index = 3;
        Assert.Null(IdentityManager.GetIdentity("UI_CoinsPanel", "Count"));
        Assert.Same(coins, IdentityManager.GetIdentity("UI_CoinsPanel", "Count", 3));
    }

    [Fact]
    public void TheFirstOfTwoEqualNamesKeepsItWhenTheSecondGoes()
    {
        var first = Add("Entity", "Steamer_1");
        var second = Add("Entity", "Steamer_1");
        second.Node.Destroy();
        Assert.Same(first, Assert.Single(IdentityManager.GetIdentities("Entity", "Steamer_1")!));
        Assert.Null(IdentityManager.GetIdentities("Entity", "Steamer_2"));
    }

    public void Dispose() => _world.Dispose();

    private Identity Add(string group, string id)
    {
        var identity = new Identity { Group = group, Id = id };
        _root.Children.Add(new Node { Components = { identity } });
        return identity;
    }
}
