using System.Collections.ObjectModel;

namespace Amberlyn.Engine;

/// <summary>Value that can be subscribed to. Subscribers get the present value at once and each new one after a change.</summary>
public sealed class Observable<T>(T value = default!)
{
    private Subscription[] _subscriptions = [];
    private T _value = value;
    private int _changes;

    public T Value
    {
        get => _value;
        set
        {
            if (EqualityComparer<T>.Default.Equals(_value, value)) return;
            _value = value;
            var change = ++_changes;
            // Handlers may subscribe and unsubscribe during this loop: that replaces the array instead of changing it. The loop does not reach new
            // subscribers, who have already received the value, and ended subscriptions ignore it.
            foreach (var subscription in _subscriptions)
            {
                subscription.Tell(value);
                // Stop if the subscriber has set another value: all subscribers have already received that one.
                if (_changes != change) return;
            }
        }
    }

    public IDisposable Subscribe(Action<T> handler)
    {
        var subscription = new Subscription(this, handler);
        _subscriptions = [.. _subscriptions, subscription];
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
            owner._subscriptions = Array.FindAll(owner._subscriptions, other => other != this);
        }
    }
}

/// <summary>List whose subscribers get the number of items at once and whenever it changes.</summary>
public sealed class ObservableList<T> : Collection<T>
{
    private readonly Observable<int> _count = new();

    public IDisposable SubscribeCount(Action<int> handler) => _count.Subscribe(handler);

    protected override void InsertItem(int index, T item)
    {
        base.InsertItem(index, item);
        _count.Value = Count;
    }

    protected override void RemoveItem(int index)
    {
        base.RemoveItem(index);
        _count.Value = Count;
    }

    protected override void ClearItems()
    {
        base.ClearItems();
        _count.Value = 0;
    }
}
