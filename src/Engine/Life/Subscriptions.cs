namespace Amberlyn.Engine;

/// <summary>Everything an owner has subscribed to, ended together.</summary>
public sealed class Subscriptions : IDisposable
{
    private readonly List<IDisposable> _items = [];
    private bool _disposed;

    /// <summary>Ends the newcomer at once when this set is already disposed.</summary>
    public void Add(IDisposable subscription)
    {
        if (_disposed) subscription.Dispose();
        else _items.Add(subscription);
    }

    /// <summary>Ends all; the set can be used again.</summary>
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
