using Amberlyn.Data;
using Amberlyn.Data.Balance;

namespace Amberlyn.Tests.Content;

public class CustomerTableTests
{
    [Fact]
    public void Customers_can_show_every_mood_from_both_sides()
    {
        using var world = new TestWorld();
        var animations = World.Content.Read<PawnData>("Assets/Bundles/Data/Pawn.json")!.Animations;
        foreach (var type in Enum.GetValues<PawnAnimationTypes>().Where(type => type != PawnAnimationTypes.None))
            Assert.Contains(animations, animation => animation.Type == type && !animation.Packet);
        foreach (var back in new[] { false, true })
        {
            var customer = new Figure("Customer") { Back = back };
            Assert.All(animations, animation => Assert.True(customer.LengthOf(animation.Name) > 0, $"no clip '{animation.Name}'"));
        }
        Assert.Empty(world.Errors);
    }
}
