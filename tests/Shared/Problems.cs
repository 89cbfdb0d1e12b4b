namespace Amberlyn.Tests;

internal static class Problems
{
    /// <summary>Fails if there are problems. The message begins with the advice and lists them, one a line.</summary>
    public static void None(IEnumerable<string> found, string advice = "")
    {
        var lines = found.Distinct().ToArray();
        Assert.True(lines.Length == 0, string.Join('\n', lines.Prepend(advice)).TrimStart());
    }
}
