using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Startup;
namespace Amberlyn.Tests.Level;
public sealed class TempLook
{
    [Fact]
    public void Look()
    {
        using var world = new TestWorld();
        Boot.Start("Game-" + Environment.GetEnvironmentVariable("PLACE"));
        world.RunUntil(() => Boot.IsShown);
        new TapPlayer(world).Play(double.Parse(Environment.GetEnvironmentVariable("TIME")!));
        Shot.Save("/tmp/level-own/look.png");
        File.WriteAllLines("/tmp/level-own/look.txt", world.Lines.Select(l => $"{l.Level} {l.Text}"));
        File.AppendAllLines("/tmp/level-own/look.txt", Scenes.All.SelectMany(s => s.GetAll<Form>()).Where(f => f.IsOpen).Select(f => f.Node.Name));
    }
}
