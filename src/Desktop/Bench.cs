using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Amberlyn.Engine;
using Amberlyn.Framework;
using Amberlyn.Level;
using Amberlyn.Startup;

namespace Amberlyn.Desktop;

/// <summary>Measures the game at 60 frames per second, as it is played, and prints the values beside their goals.</summary>
internal sealed class Bench
{
    private const int Frames = 300;

    /// <summary>Number of frames before the measurement. In this time the level fills with customers and the runtime finishes compiling.</summary>
    private const int FramesBefore = 600;

    /// <summary>Seconds that the benchmark waits at the window before a level: the shortest time in which a player reads it.</summary>
    private const float ReadingTime = 1;

    /// <summary>Number of times that all <see cref="Others"/> are opened to find out whether the memory in use grows.</summary>
    private const int Trips = 6;

    /// <summary>
    /// More scenes in which draw calls and filled pixels are measured: the map after a level, and the first level, which a lesson darkens.
    /// </summary>
    private static readonly (string Place, string Scene)[] Others = [("Map-City_1-112", "Map-City_1"), ("Game-City_1-1", "Game")];

    private readonly TimeSpan _firstPicture = SinceStart();

    /// <param name="draw">Sends a frame to the graphics card.</param>
    /// <param name="next">Level to go on to before the frames are measured, for example "Game-City_1-77"; null to stay in the scene.</param>
    public void Run(Action<Brush> draw, string? next)
    {
        var opened = SinceStart();
        Memory.Release();
        var loaded = next is null ? (TimeSpan?)null : Load(next, draw);
        Play(FramesBefore * Driver.Frame, draw);
        var frames = new Frame[Frames];
        for (var i = 0; i < frames.Length; i++) frames[i] = Measure(draw);
        var (calls, area) = (Median(frames, static frame => frame.Calls), Median(frames, static frame => frame.Area));
        foreach (var (place, scene) in next is null ? [] : Others)
        {
            for (var coming = Boot.ComeTo(place); !coming.IsCompleted;) draw(Next());
            GoTo(scene, draw);
            Play(FramesBefore * Driver.Frame, draw);
            var frame = Next();
            (calls, area) = (Math.Max(calls, frame.Calls.Count), Math.Max(area, Filled(frame)));
        }
        var resized = Resize(draw);
        var kept = next is null ? (double?)null : Travel(draw);
        Console.WriteLine($"Size: {World.Screen.Window.X}x{World.Screen.Window.Y}");
        Row("Main thread in a frame", Median(frames, static frame => frame.Work), "ms", 1);
        Row("Bytes allocated in a steady frame", Median(frames, static frame => frame.Bytes), "", 0);
        Row("Draw calls", calls, "", 4);
        Row("Pixels filled", area, "screens", 2);
        Row("Filling them", Median(frames, static frame => frame.Filling), "ms");
        Row("Longest frame after a resize", resized, "ms");
        Row("Start to the first picture", _firstPicture.TotalSeconds, "s");
        Row("Start to the first scene", opened.TotalSeconds, "s", 1);
        if (loaded is { } time) Row("Loading the next scene", time.TotalMilliseconds, "ms", 100);
        if (kept is { } memory) Row("Memory that changes of scene have kept", memory, "MB", 20);
    }

    private static TimeSpan Load(string level, Action<Brush> draw)
    {
        for (var coming = Boot.ComeTo(level); !coming.IsCompleted;) draw(Next());
        GameContext.PaintAhead();
        for (var end = World.Clock.RealTime + ReadingTime; World.Clock.RealTime < end;) Show(draw);
        // Restart the random numbers: the same customers must come each time, however long the start took.
        World.Chance.Restart(1);
        return GoTo(level.Split('-')[0], draw);
    }

    private static void Play(float seconds, Action<Brush> draw)
    {
        for (var end = World.Clock.RealTime + seconds; World.Clock.RealTime < end;) draw(Next());
    }

    private static Frame Measure(Action<Brush> draw)
    {
        var (worked, allocated) = (ThreadTime.Now, GC.GetAllocatedBytesForCurrentThread());
        var brush = Next();
        var work = (ThreadTime.Now - worked).TotalMilliseconds;
        var bytes = GC.GetAllocatedBytesForCurrentThread() - allocated;
        var start = Stopwatch.GetTimestamp();
        draw(brush);
        Sdl.FinishDrawing();
        var filling = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        Thread.Sleep(TimeSpan.FromSeconds(Driver.Frame));
        return new Frame(work, bytes, brush.Calls.Count, Filled(brush), filling);
    }

    /// <summary>Opens a scene. Returns the time that it takes to load the scene and to draw its first frame.</summary>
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

    /// <summary>
    /// Simulates a smaller window and then the original size, for a second each. Returns the length of the longest frame of both, in milliseconds.
    /// </summary>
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

    /// <summary>Changes scenes and window sizes again and again. Returns by how many megabytes the memory in use grows.</summary>
    private static double Travel(Action<Brush> draw)
    {
        var taken = new double[Trips];
        for (var i = 0; i < Trips; i++)
        {
            foreach (var (place, scene) in Others)
            {
                for (var coming = Boot.ComeTo(place); !coming.IsCompleted;) draw(Next());
                GoTo(scene, draw);
                Resize(draw);
            }
            taken[i] = Environment.WorkingSet / (double)(1 << 20);
        }
        return Math.Max(0, taken[(Trips / 2)..].Min() - taken[..(Trips / 2)].Max());
    }

    /// <summary>Draws a frame and waits until a sixtieth of a second has passed.</summary>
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

    private static double Median(Frame[] frames, Func<Frame, double> figure) => frames.Select(figure).Order().ElementAt(frames.Length / 2);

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

    /// <summary>Prints a value and, if there is one, its goal: the highest value that is still good.</summary>
    private static void Row(string name, double value, string unit, double? goal = null)
    {
        var aim = goal is null ? "" : string.Create(CultureInfo.InvariantCulture, $" (goal: at most {goal}){(value > goal ? " over" : "")}");
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.####} {unit}").TrimEnd() + aim);
    }

    private static TimeSpan SinceStart() => TimeProvider.System.GetLocalNow() - Process.GetCurrentProcess().StartTime;

    /// <summary>
    /// Cost of a frame: main thread's milliseconds and allocated bytes, draw calls, filled area in screens, milliseconds to fill it.
    /// </summary>
    private readonly record struct Frame(double Work, double Bytes, double Calls, double Area, double Filling);
}
