using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Amberlyn.Engine;

/// <summary>Makes tasks wait. They must be started with <see cref="Jobs.Run"/>. Waits are checked once per frame, so none ends at once.</summary>
public static class Wait
{
    /// <summary>Number of tasks that are waiting.</summary>
    public static int Count => World.Loop.Waits.Count;

    /// <summary>Waits until the next frame.</summary>
    public static Waiting Frame() => new(WaitKind.Frame, World.Clock.Frame + 1, null);

    /// <summary>Waits until the end of the frame, when positions and sizes are final.</summary>
    public static Waiting FrameEnd() => new(WaitKind.FrameEnd, 0, null);

    /// <summary>Waits for seconds of game time, which stands still while the game is paused.</summary>
    public static Waiting Seconds(float seconds) => new(WaitKind.Time, World.Clock.Time + seconds, null);

    public static Waiting RealSeconds(float seconds) => new(WaitKind.RealTime, World.Clock.RealTime + seconds, null);

    public static Waiting Until(Func<bool> condition) => new(WaitKind.Condition, 0, condition);
}

internal enum WaitKind { Frame, FrameEnd, Time, RealTime, Condition }

/// <summary>Result of a method of <see cref="Wait"/>, to be awaited directly.</summary>
public readonly struct Waiting : INotifyCompletion
{
    private readonly WaitKind _kind;
    private readonly double _due;
    private readonly Func<bool>? _condition;

    internal Waiting(WaitKind kind, double due, Func<bool>? condition) => (_kind, _due, _condition) = (kind, due, condition);

    public bool IsCompleted => false;

    public Waiting GetAwaiter() => this;

    public void GetResult() { }

    public void OnCompleted(Action continuation)
    {
        if (SynchronizationContext.Current is Job job) World.Loop.Waits.Add(new Waits.Entry(job, _kind, _due, _condition, continuation));
        else Log.Error($"A wait outside any task never ends: {continuation.Target} must be started with Run");
    }
}

/// <summary>Open waits of all tasks, in the order in which they began.</summary>
internal sealed class Waits
{
    private readonly List<Entry> _entries = [];
    private readonly List<Entry> _frameEnds = [];
    private readonly ConcurrentQueue<(Job Job, Action Part)> _posted = [];

    public int Count => _entries.Count + _frameEnds.Count;

    public void Add(Entry entry) => (entry.Kind == WaitKind.FrameEnd ? _frameEnds : _entries).Add(entry);

    /// <summary>Continues a task on the main thread. Can be called from any thread, for example when a file has been read.</summary>
    public void Post(Job job, Action part) => _posted.Enqueue((job, part));

    public void Run()
    {
        RunPosted();
        Run(_entries);
        RunPosted();
    }

    public void RunFrameEnd() => Run(_frameEnds);

    private void RunPosted()
    {
        // Run only the parts that are waiting now: a task that yields forever must not block the frame.
        for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var next); left--) next.Job.Enter(next.Part);
    }

    private static void Run(List<Entry> entries)
    {
        var count = entries.Count;
        for (var i = 0; i < count; i++)
        {
            var entry = entries[i];
            if (!entry.Job!.IsDone && !IsOver(entry)) continue;
            entries[i] = default;
            entry.Job.Enter(entry.Continuation);
        }
        entries.RemoveAll(static entry => entry.Job is null);
    }

    private static bool IsOver(in Entry entry)
    {
        try
        {
            return entry.Kind switch
            {
                WaitKind.Frame => World.Clock.Frame >= entry.Due,
                WaitKind.Time => World.Clock.Time >= entry.Due,
                WaitKind.RealTime => World.Clock.RealTime >= entry.Due,
                WaitKind.Condition => entry.Condition!(),
                _ => true,
            };
        }
        catch (Exception error)
        {
            Log.Exception(error, "The condition of a waiting task");
            entry.Job.Stop();
            return true;
        }
    }

    public readonly record struct Entry(Job Job, WaitKind Kind, double Due, Func<bool>? Condition, Action Continuation);
}
