namespace Amberlyn.Utilities;

/// <summary>Key and value that can be changed. Nothing uses it yet.</summary>
public sealed class KeyValuePairClass<TKey, TValue>(TKey? key = default, TValue? value = default)
{
    public TKey? Key { get; set; } = key;

    public TValue? Value { get; set; } = value;
}

/// <summary>Event arguments with a single value. Nothing uses it yet.</summary>
public sealed class EventArgs<T>(T? data = default) : EventArgs
{
    public T? Data { get; set; } = data;
}
