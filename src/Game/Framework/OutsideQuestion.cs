namespace Amberlyn.Framework;

/// <summary>Something that is not the game's own has the player's attention: a purchase question, a clip. Whoever shows it says so.</summary>
public static class OutsideQuestion
{
    private static readonly PerGame<Counter> Open = new(() => new());

    public static bool IsOpen => Count > 0;

    public static int Count => Open.Value.Count;

    /// <summary>Until the result is disposed.</summary>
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
