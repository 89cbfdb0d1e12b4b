namespace Amberlyn.Tests;

public class LifeTests
{
    private sealed class Teller(List<string> told, string name) : Component
    {
        protected internal override void OnWake() => told.Add($"{name} wakes");

        protected internal override void OnEnable() => told.Add($"{name} on");

        protected internal override void OnStart() => told.Add($"{name} starts");

        protected internal override void OnUpdate() => told.Add($"{name} updates");

        protected internal override void OnDisable() => told.Add($"{name} off");

        protected internal override void OnDestroy() => told.Add($"{name} ends");
    }

    [Fact]
    public void HooksRunInOrderOnceTheTreeIsAdded()
    {
        using var world = new TestWorld();
        var told = new List<string>();
        var parent = new Node("parent") { Components = { new Teller(told, "a") }, Children = { new Node { Components = { new Teller(told, "b") } } } };
        Assert.Empty(told);

        Scenes.Create("Scene").Children.Add(parent);
        Assert.Equal(["a wakes", "b wakes", "a on", "b on"], told);
        told.Clear();
        world.Step();
        Assert.Equal(["a starts", "b starts", "a updates", "b updates"], told);
        told.Clear();

        parent.Destroy();
        Assert.Equal(["a off", "b off"], told);
        Assert.False(parent.IsAlive);
        world.Step();
        Assert.Equal(["a off", "b off", "a ends", "b ends"], told);
    }
}
