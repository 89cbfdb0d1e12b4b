namespace Amberlyn.Engine;

/// <summary>
/// Recognises paths by a pattern like "Bundles/{0}/Game/Segment_{1}/Scene". A placeholder stands for one or more characters except "/". If the path
/// can be divided in several ways, the first placeholder gets as many characters as possible.
/// </summary>
internal sealed class PathPattern
{
    private readonly string[] _texts;

    public PathPattern(string pattern)
    {
        var texts = new List<string>();
        for (var start = 0; ;)
        {
            var place = pattern.IndexOf('{', start);
            texts.Add(place < 0 ? pattern[start..] : pattern[start..place]);
            if (place < 0) break;
            start = pattern.IndexOf('}', place) + 1;
        }
        _texts = [.. texts];
    }

    /// <summary>Returns the texts that stand for the placeholders; null if the path does not match.</summary>
    public string[]? Match(string path)
    {
        if (!path.StartsWith(_texts[0], StringComparison.Ordinal) || !path.EndsWith(_texts[^1], StringComparison.Ordinal)) return null;
        var places = new string[_texts.Length - 1];
        return Fill(path, _texts[0].Length, places, 0) ? places : null;
    }

    private bool Fill(string path, int start, string[] places, int place)
    {
        if (place == places.Length) return start == path.Length;
        var text = _texts[place + 1];
        var next = path.IndexOf('/', start);
        for (var end = next < 0 ? path.Length : next; end > start; end--)
        {
            if (string.CompareOrdinal(path, end, text, 0, text.Length) != 0 || !Fill(path, end + text.Length, places, place + 1)) continue;
            places[place] = path[start..end];
            return true;
        }
        return false;
    }
}
