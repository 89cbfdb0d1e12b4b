namespace Amberlyn.Tests;

/// <summary>Counts the bytes that code allocates.</summary>
public static class Garbage
{
    /// <summary>
    /// Returns the bytes allocated by a number of calls. It takes the lowest of three measurements, because the runtime sometimes adds allocations of
    /// its own, for example for a garbage collection.
    /// </summary>
    public static long Of(int times, Action call) => Enumerable.Range(0, 3).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++) call();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
