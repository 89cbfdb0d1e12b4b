namespace Amberlyn.Engine;

/// <summary>Puts the characters of a line in the right order if they belong to a script that runs from right to left, such as Hebrew.</summary>
internal static class ReadingOrder
{
    private const string Pairs = "()[]{}<>«»";

    public static bool IsLeftward(int letter) => letter is >= 0x0590 and <= 0x08FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFF;

    /// <summary>Returns the indices of a line's characters from left to right; null if that is the order in which they were written.</summary>
    public static int[]? Of(Span<Letter> line, bool leftward)
    {
        if (!leftward && !Has(line)) return null;
        var order = Enumerable.Range(0, line.Length).ToArray();
        for (int start = 0, end; start < line.Length; start = end)
        {
            var runsLeft = RunsLeft(line, start, leftward);
            for (end = start + 1; end < line.Length && RunsLeft(line, end, leftward) == runsLeft;) end++;
            if (runsLeft != leftward) Array.Reverse(order, start, end - start);
            if (runsLeft) Mirror(line[start..end]);
        }
        if (leftward) Array.Reverse(order);
        return order;
    }

    private static bool Has(Span<Letter> line)
    {
        foreach (ref var letter in line)
            if (IsLeftward(letter.Code)) return true;
        return false;
    }

    /// <summary>
    /// Returns true if a character runs from right to left. A space or punctuation mark runs like the characters on both sides of it. If those run in
    /// different directions, it runs like the whole text.
    /// </summary>
    private static bool RunsLeft(Span<Letter> line, int index, bool leftward)
    {
        int before = index, after = index;
        while (before >= 0 && !IsStrong(line[before].Code)) before--;
        while (after < line.Length && !IsStrong(line[after].Code)) after++;
        var first = before < 0 ? leftward : IsLeftward(line[before].Code);
        return after < line.Length && IsLeftward(line[after].Code) == first ? first : leftward;
    }

    private static bool IsStrong(int letter) => letter > char.MaxValue || char.IsLetterOrDigit((char)letter);

    private static void Mirror(Span<Letter> letters)
    {
        foreach (ref var letter in letters)
        {
            var sign = letter.Code > char.MaxValue ? -1 : Pairs.IndexOf((char)letter.Code);
            if (sign >= 0) letter.Glyph = letter.Face.Find(Pairs[sign ^ 1]).Glyph;
        }
    }
}
