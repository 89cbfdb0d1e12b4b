namespace Amberlyn.Tests;

/// <summary>Counts the bytes that code allocates.</summary>
public static class Garbage
{
    /// <summary>The least of three rounds: the runtime books some of its own work, such as a collection that another thread began, on this thread.</summary>
    public static long Of(int times, Action call) => Enumerable.Range(0, 3).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++) call();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
