using System.Runtime.CompilerServices;

namespace Amberlyn.Engine;

/// <summary>A running task of a node: it ends, without a word, when its node is switched off or destroyed.</summary>
public sealed class Job
{
    public bool IsDone { get; internal set; }

    public void Stop() { }
}

public static class Jobs
{
    /// <summary>Starts a task that belongs to this node. Its first part runs at once; on an inactive node nothing runs.</summary>
    public static Job Run(this Node owner, Func<Task> task) => throw new NotImplementedException();

    /// <summary>Ends every task and timed call of this node.</summary>
    public static void StopAll(this Node owner) => throw new NotImplementedException();

    /// <summary>Calls once after some seconds. The handle is a tween without a value: kill it, complete it, find it by its key.</summary>
    public static Tween After(this Node owner, float seconds, Action call, bool real = false, object? key = null) => throw new NotImplementedException();

    public static Tween Every(this Node owner, float first, float interval, Action call, bool real = false, object? key = null) => throw new NotImplementedException();
}

/// <summary>What a task can wait for. Each wait is looked at once per frame, first in the next one.</summary>
public static class Wait
{
    public static Waiting Frame() => throw new NotImplementedException();

    public static Waiting FrameEnd() => throw new NotImplementedException();

    public static Waiting Seconds(float seconds) => throw new NotImplementedException();

    public static Waiting RealSeconds(float seconds) => throw new NotImplementedException();

    public static Waiting Until(Func<bool> condition) => throw new NotImplementedException();
}

public readonly struct Waiting : INotifyCompletion
{
    public bool IsCompleted => false;

    public Waiting GetAwaiter() => this;

    public void OnCompleted(Action continuation) => throw new NotImplementedException();

    public void GetResult() { }
}

internal static class Waits
{
    public static void Run() { }

    public static void RunFrameEnd() { }
}
