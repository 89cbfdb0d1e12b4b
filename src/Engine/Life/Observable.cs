namespace Amberlyn.Engine;

/// <summary>A value that tells its subscribers about every change, and the present value at once.</summary>
public sealed class Observable<T>(T value = default!)
{
    private readonly List<Subscription> _subscriptions = [];
    private T _value = value;

    public T Value
    {
        get => _value;
        set
        {
            if (EqualityComparer<T>.Default.Equals(_value, value)) return;
            _value = value;
            // A handler may subscribe or unsubscribe others: newcomers have the value already, those gone are skipped.
            foreach (var subscription in _subscriptions.ToArray()) subscription.Tell(value);
        }
    }

    public IDisposable Subscribe(Action<T> handler)
    {
        var subscription = new Subscription(this, handler);
        _subscriptions.Add(subscription);
        subscription.Tell(_value);
        return subscription;
    }

    private sealed class Subscription(Observable<T> owner, Action<T> handler) : IDisposable
    {
        private bool _ended;

        public void Tell(T value)
        {
            if (!_ended) handler(value);
        }

        public void Dispose()
        {
            _ended = true;
            owner._subscriptions.Remove(this);
        }
    }
}
