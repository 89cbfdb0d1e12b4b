namespace Amberlyn.Engine;

/// <summary>Collects the subscriptions of an owner, to end them together.</summary>
public sealed class Subscriptions : IDisposable
{
    private readonly List<IDisposable> _items = [];
    private bool _disposed;

    /// <summary>Adds a subscription, or ends it at once if this collection has been disposed of.</summary>
    public void Add(IDisposable subscription)
    {
        if (_disposed) subscription.Dispose();
        else _items.Add(subscription);
    }

    /// <summary>Ends all subscriptions. New ones can be added afterwards.</summary>
    public void Clear()
    {
        var items = _items.ToArray();
        _items.Clear();
        foreach (var item in items) item.Dispose();
    }

    public void Dispose()
    {
        _disposed = true;
        Clear();
    }
}
