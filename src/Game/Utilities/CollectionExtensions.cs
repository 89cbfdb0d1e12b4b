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

    public static TKey? GetRandomKey<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue>? entries) => (entries?.Keys.ToList()).GetRandom();

    public static TValue? GetRandomValue<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue>? entries) => (entries?.Values.ToList()).GetRandom();

    /// <summary>The place in the order of the entries; -1 without such a key.</summary>
    public static int GetIndexByKey<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue>? entries, TKey key) =>
        entries?.Keys.ToList().IndexOf(key) ?? -1;

    public static int GetIndexByValue<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue>? entries, TValue value) =>
        entries?.Values.ToList().IndexOf(value) ?? -1;

    /// <summary>How many elements come before the first one with this node's value.</summary>
    public static int IndexOf<T>(this LinkedList<T> list, LinkedListNode<T> node) => list.TakeWhile(item => !Equals(item, node.Value)).Count();

    /// <summary>One line "[key] = [value]" for each entry.</summary>
    public static string ToMultilineString<TKey, TValue>(this IEnumerable<KeyValuePair<TKey, TValue>> entries) =>
        string.Concat(entries.Select(entry => $"[{entry.Key}] = [{entry.Value}]{Environment.NewLine}"));
}
