namespace Amberlyn.Engine;

/// <summary>The threads that paint. One is left over for what the game reads meanwhile: it must not stand in line behind fifty pictures.</summary>
internal static class Painters
{
    private static readonly TaskFactory Factory =
        new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount - 1)).ConcurrentScheduler);

    public static Task<T> Run<T>(Func<T> painting) => Factory.StartNew(painting);

    public static Task Run(Action painting) => Factory.StartNew(painting);
}
