using Amberlyn.Startup;
namespace Amberlyn.Tests.Tutorials;
public sealed class AuditOne
{
    [Fact]
    public void Card()
    {
        using var world = new TestWorld();
        Boot.Start(Environment.GetEnvironmentVariable("OPEN"));
        world.RunUntil(() => Boot.IsShown);
        var taps = (Environment.GetEnvironmentVariable("TAPS") ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries);
        var size = (Environment.GetEnvironmentVariable("SIZE") ?? "1920x1080").Split('x').Select(float.Parse).ToArray();
        World.Screen.Resize(size[0], size[1]);
        world.Run(3);
        foreach (var _ in taps)
        {
            if (TutorialBehaviour.Now is { } now) world.Tap(now.IsGlobal || now.Target is null ? Vector2.Zero : now.Target.WorldRect.Centre);
            world.Run(4);
        }
        world.RunUntil(() => { Painter.Paint(isComplete: false); return !World.Content.IsPainting; }, static () => 0);
        Shot.Save(Path.Combine(Environment.GetEnvironmentVariable("OUT")!, Environment.GetEnvironmentVariable("OPEN") + taps.Length + ".png"));
    }
}
