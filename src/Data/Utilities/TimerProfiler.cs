using System.Diagnostics;

namespace Amberlyn.Utilities;

/// <summary>Logs how long a <c>using</c> block took.</summary>
public sealed class TimerProfiler(string timerName, int numTests = 1) : IDisposable
{
    private readonly int _numTests = Math.Max(1, numTests);
    private readonly Stopwatch _watch = Stopwatch.StartNew();

    public void Dispose()
    {
        double total = _watch.ElapsedMilliseconds;
        Log.Info($"<color=grey><b>[TIMER]</b></color>: {timerName} finished: {total:0.00} ms total, "
            + $"{total / _numTests:0.0000} ms per test for {_numTests} tests");
    }
}
