namespace Amberlyn.Data.Backend;

/// <summary>Holds a result that arrives later. It can be awaited; callbacks that are added after its arrival are called at once.</summary>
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

    /// <summary>Sets the result and calls the callbacks. Further calls are ignored.</summary>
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
