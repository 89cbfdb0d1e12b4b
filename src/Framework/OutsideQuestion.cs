namespace Amberlyn.Framework;

/// <summary>
/// Counts the open windows that are not the game's own, such as a purchase question or a clip. The code that shows one calls <see cref="Ask"/>.
/// </summary>
public static class OutsideQuestion
{
    private static readonly PerGame<Counter> Open = new(() => new());

    public static bool IsOpen => Count > 0;

    public static int Count => Open.Value.Count;

    /// <summary>Counts one more open window until the result is disposed.</summary>
    public static IDisposable Ask() => new Asked(Open.Value);

    private sealed class Counter
    {
        public int Count { get; set; }
    }

    private sealed class Asked : IDisposable
    {
        private readonly Counter _counter;
        private bool _answered;

        public Asked(Counter counter) => (_counter = counter).Count++;

        public void Dispose()
        {
            if (!_answered) _counter.Count--;
            _answered = true;
        }
    }
}
