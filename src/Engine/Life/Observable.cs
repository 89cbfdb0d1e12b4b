using System.Collections.ObjectModel;

namespace Amberlyn.Engine;

/// <summary>A value that tells its subscribers about every change, and the present value at once.</summary>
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
            // Who subscribes or leaves replaces the list: newcomers have the value already, those gone are skipped.
            foreach (var subscription in _subscriptions)
            {
                subscription.Tell(value);
                // It has set another value, which all have heard of.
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

/// <summary>A list that tells how many items it has, now and after every change.</summary>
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
