namespace Amberlyn.Tests;

internal static class Problems
{
    /// <summary>Fails with one line for each of them, below what to do about it.</summary>
    public static void None(IEnumerable<string> found, string advice = "")
    {
        var lines = found.Distinct().ToArray();
        Assert.True(lines.Length == 0, string.Join('\n', lines.Prepend(advice)).TrimStart());
    }
}
