namespace Amberlyn.Utilities;

public static class CollectionExtensions
{
    /// <summary>Any element; none of an empty list.</summary>
    public static T? GetRandom<T>(this IReadOnlyList<T>? list) => list is null or { Count: 0 } ? default : World.Chance.Pick(list);

    /// <summary>Elements from different places; when there are too few, the rest is empty.</summary>
    public static List<T?> GetRandoms<T>(this IReadOnlyList<T> list, int count)
    {
        var left = list.ToList();
        var result = new List<T?>(count);
        for (var i = 0; i < count; i++)
        {
            var place = World.Chance.Range(0, left.Count);
            result.Add(left.ElementAtOrDefault(place));
            if (left.Count > 0) left.RemoveAt(place);
        }
        return result;
    }

    /// <summary>Moves the first of these items to the end, or adds it there.</summary>
    public static void SetAsLast<T>(this IList<T> list, T item)
    {
        list.Remove(item);
        list.Add(item);
    }

    public static bool IsIndexInBounds<T>(this IReadOnlyCollection<T> list, int index) => index >= 0 && index < list.Count;

    public static bool IsNullOrEmpty<T>(this IEnumerable<T>? items) => items?.Any() != true;

    /// <summary>A key that is present already is an error.</summary>
    public static void AddRange<TKey, TValue>(this IDictionary<TKey, TValue> target, IEnumerable<KeyValuePair<TKey, TValue>> added)
    {
        foreach (var (key, value) in added) target.Add(key, value);
    }

    public static void AddRangeNewOnly<TKey, TValue>(this IDictionary<TKey, TValue> target, IEnumerable<KeyValuePair<TKey, TValue>> added)
    {
        foreach (var (key, value) in added) target.TryAdd(key, value);
    }

    public static void AddRangeOverride<TKey, TValue>(this IDictionary<TKey, TValue> target, IEnumerable<KeyValuePair<TKey, TValue>> added)
    {
        foreach (var (key, value) in added) target[key] = value;
    }

    public static TValue GetOrAddValue<TKey, TValue>(this IDictionary<TKey, TValue> target, TKey key) where TValue : new()
    {
        if (!target.TryGetValue(key, out var value)) target[key] = value = new TValue();
        return value;
    }

    /// <summary>One line "[key] = [value]" for each entry.</summary>
    public static string ToMultilineString<TKey, TValue>(this IEnumerable<KeyValuePair<TKey, TValue>> entries) =>
        string.Concat(entries.Select(entry => $"[{entry.Key}] = [{entry.Value}]{Environment.NewLine}"));
}
