using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Amberlyn.Engine;

namespace Amberlyn.Desktop;

/// <summary>Measures the game as it stands; one row per figure, with the goal it should reach.</summary>
internal sealed class Bench
{
    private const int Frames = 300;

    private readonly TimeSpan _firstPicture = SinceStart();

    /// <param name="draw">Draws a frame and waits until it is done.</param>
    public void Run(Action<Brush> draw)
    {
        var opened = SinceStart();
        var whole = () =>
        {
            World.Step(Driver.Frame);
            draw(Painter.Paint());
        };
        // Meanwhile the runtime compiles everything at its best.
        Median(whole);
        var step = Median(static () => World.Step(Driver.Frame));
        var painted = Median(Painted);
        Measure(Painted, static () => GC.GetAllocatedBytesForCurrentThread(), out var bytes);
        var frame = Painter.Paint();
        var drawn = Median(whole);
        Row("Step of the game without drawing", step, "ms", 0.3);
        Row("Step with its list of quads", painted, "ms", 1.5);
        Row("Bytes allocated in a steady frame", bytes, "", 0);
        Row("Draw calls", frame.Calls.Count, "", 12);
        Row("Pixels filled", Filled(frame), "screens", 3);
        Row("Whole frame at 1280x720", drawn, "ms", 8);
        Row("Start to the first picture", _firstPicture.TotalSeconds, "s", 1.5);
        Row("Start to the scene", opened.TotalSeconds, "s", 3);
    }

    private static void Painted()
    {
        World.Step(Driver.Frame);
        Painter.Paint();
    }

    private static double Median(Action frame)
    {
        Measure(frame, Stopwatch.GetTimestamp, out var ticks);
        return ticks * 1000.0 / Stopwatch.Frequency;
    }

    private static void Measure(Action frame, Func<long> count, out long median)
    {
        var all = new long[Frames];
        for (var i = 0; i < Frames; i++)
        {
            var before = count();
            frame();
            all[i] = count() - before;
        }
        Array.Sort(all);
        median = all[Frames / 2];
    }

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

    private static void Row(string name, double value, string unit, double goal) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.####} {unit} (goal: at most {goal}){(value > goal ? " over" : "")}").Replace("  ", " "));

    private static TimeSpan SinceStart() => TimeProvider.System.GetLocalNow() - Process.GetCurrentProcess().StartTime;
}
