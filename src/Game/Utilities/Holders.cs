namespace Amberlyn.Utilities;

/// <summary>A pair that can be stored and changed. Nothing uses it yet.</summary>
public sealed class KeyValuePairClass<TKey, TValue>(TKey? key = default, TValue? value = default)
{
    public TKey? Key { get; set; } = key;

    public TValue? Value { get; set; } = value;
}

/// <summary>An event's one value. Nothing uses it yet.</summary>
public sealed class EventArgs<T>(T? data = default) : EventArgs
{
    public T? Data { get; set; } = data;
}
