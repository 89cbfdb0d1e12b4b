using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Amberlyn.Engine;
using Amberlyn.Framework;
using Amberlyn.Level;
using Amberlyn.Startup;

namespace Amberlyn.Desktop;

/// <summary>
/// Measures the game as it is played: whole frames, sixty a second; one row per figure, with the goal it should reach.
/// </summary>
internal sealed class Bench
{
    private const int Frames = 300;

    /// <summary>Until then a level fills with customers, and the runtime has compiled everything at its best.</summary>
    private const int FramesBefore = 600;

    /// <summary>Seconds for which a player at least reads the level's card.</summary>
    private const float Look = 1;

    /// <summary>Other places where a frame must not cost more: a map that was left and comes back, and a lesson that dims the first level.</summary>
    private static readonly (string Place, string Scene)[] Others = [("Map-City_1-112", "Map-City_1"), ("Game-City_1-1", "Game")];

    private readonly TimeSpan _firstPicture = SinceStart();

    /// <param name="draw">Hands a frame to the graphics card.</param>
    /// <param name="next">A level to go on to ("Game-City_1-77"), where the frames are measured.</param>
    public void Run(Action<Brush> draw, string? next)
    {
        var opened = SinceStart();
        Memory.Save();
        var loaded = TimeSpan.Zero;
        if (next is not null)
        {
            for (var coming = Boot.ComeTo(next); !coming.IsCompleted;) draw(Next());
            GameContext.PaintAhead();
            for (var end = World.Clock.RealTime + Look; World.Clock.RealTime < end;) Show(draw);
            // The same customers come each time, however long the start took.
            World.Chance.Restart(1);
            loaded = GoTo(next.Split('-')[0], draw);
        }
        for (var end = World.Clock.RealTime + FramesBefore * Driver.Frame; World.Clock.RealTime < end;) draw(Next());
        double[] work = new double[Frames], bytes = new double[Frames], calls = new double[Frames], area = new double[Frames], filling = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            var (worked, allocated) = (ThreadTime.Now, GC.GetAllocatedBytesForCurrentThread());
            var frame = Next();
            work[i] = (ThreadTime.Now - worked).TotalMilliseconds;
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - allocated;
            (calls[i], area[i]) = (frame.Calls.Count, Filled(frame));
            var start = Stopwatch.GetTimestamp();
            draw(frame);
            Sdl.FinishDrawing();
            filling[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Thread.Sleep(TimeSpan.FromSeconds(Driver.Frame));
        }
        var (mostCalls, mostArea) = (Median(calls), Median(area));
        foreach (var (place, scene) in next is null ? [] : Others)
        {
            for (var coming = Boot.ComeTo(place); !coming.IsCompleted;) draw(Next());
            GoTo(scene, draw);
            for (var end = World.Clock.RealTime + FramesBefore * Driver.Frame; World.Clock.RealTime < end;) draw(Next());
            var frame = Next();
            (mostCalls, mostArea) = (Math.Max(mostCalls, frame.Calls.Count), Math.Max(mostArea, Filled(frame)));
        }
        var resized = Resize(draw);
        Console.WriteLine($"Size: {World.Screen.Window.X}x{World.Screen.Window.Y}");
        Row("Main thread in a frame", Median(work), "ms", 1);
        Row("Bytes allocated in a steady frame", Median(bytes), "", 0);
        Row("Draw calls", mostCalls, "", 4);
        Row("Pixels filled", mostArea, "screens", 2);
        Row("Filling them", Median(filling), "ms");
        Row("Longest frame after a resize", resized, "ms");
        Row("Start to the first picture", _firstPicture.TotalSeconds, "s");
        Row("Start to the first scene", opened.TotalSeconds, "s", 1);
        if (next is not null) Row("Loading the next scene", loaded.TotalMilliseconds, "ms", 100);
    }

    /// <summary>How long the screen is covered until the scene is there, and drawn for the first time.</summary>
    private static TimeSpan GoTo(string scene, Action<Brush> draw)
    {
        var start = 0L;
        ScreenFader.FadeIn(() =>
        {
            start = Stopwatch.GetTimestamp();
            KernelApplication.LoadScene(scene);
        });
        while (start == 0 || ScreenFader.IsClosed) Show(draw);
        var loaded = Stopwatch.GetElapsedTime(start);
        while (ScreenFader.IsUp)
        {
            start = Stopwatch.GetTimestamp();
            Show(draw);
        }
        return loaded + Stopwatch.GetElapsedTime(start);
    }

    /// <summary>How long the player sees nothing move while everything is painted anew.</summary>
    private static double Resize(Action<Brush> draw)
    {
        var (size, longest) = (World.Screen.Window, 0.0);
        foreach (var window in (Vector2[])[size * 0.8f, size])
        {
            World.Screen.Resize(window.X, window.Y);
            for (var end = World.Clock.RealTime + 1; World.Clock.RealTime < end;)
            {
                var start = Stopwatch.GetTimestamp();
                draw(Next());
                Sdl.FinishDrawing();
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
        return longest;
    }

    /// <summary>A frame as long as on most displays.</summary>
    private static void Show(Action<Brush> draw)
    {
        var start = Stopwatch.GetTimestamp();
        var frame = Next();
        draw(frame);
        if (TimeSpan.FromSeconds(Driver.Frame) - Stopwatch.GetElapsedTime(start) is var rest && rest > TimeSpan.Zero) Thread.Sleep(rest);
    }

    private static Brush Next()
    {
        World.Step(Driver.Waits ? 0 : Driver.Frame);
        Driver.Load();
        return Painter.Paint(isComplete: false);
    }

    private static double Median(double[] all) => all.Order().ElementAt(all.Length / 2);

    private static double Filled(Brush frame)
    {
        var area = 0.0;
        for (var i = 0; i < frame.Indices.Length; i += 3)
        {
            Vector3 At(int corner) => frame.Vertices[frame.Indices[i + corner]].Position;
            area += Vector3.Cross(At(1) - At(0), At(2) - At(0)).Length() / 2;
        }
        return area / (World.Screen.Window.X * World.Screen.Window.Y);
    }

    /// <summary>Without a goal where the machine decides.</summary>
    private static void Row(string name, double value, string unit, double? goal = null)
    {
        var aim = goal is null ? "" : string.Create(CultureInfo.InvariantCulture, $" (goal: at most {goal}){(value > goal ? " over" : "")}");
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.####} {unit}").TrimEnd() + aim);
    }

    private static TimeSpan SinceStart() => TimeProvider.System.GetLocalNow() - Process.GetCurrentProcess().StartTime;
}
