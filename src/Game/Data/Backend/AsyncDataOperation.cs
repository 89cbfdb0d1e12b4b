namespace Amberlyn.Data.Backend;

/// <summary>An answer that comes later: at once for callbacks added after it has come. It can be awaited in a task.</summary>
public sealed class AsyncDataOperation<T>
{
    private Action<T>? _completed;

    public T? Data { get; private set; }

    public bool IsComplete { get; private set; }

    public event Action<T> Completed
    {
        add
        {
            if (IsComplete) value(Data!);
            else _completed += value;
        }
        remove => _completed -= value;
    }

    /// <summary>Only the first answer counts.</summary>
    public void Complete(T data)
    {
        if (IsComplete) return;
        Data = data;
        IsComplete = true;
        var callbacks = _completed;
        _completed = null;
        callbacks?.Invoke(data);
    }

    public Waiting GetAwaiter() => Wait.Until(() => IsComplete);
}
