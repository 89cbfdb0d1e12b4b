namespace Amberlyn.Tests;

/// <summary>A game in a process of its own, for a test that kills it.</summary>
internal static class Program
{
    private static void Main(string[] args) => Data.SaveCrashTests.SaveForEver(args[0]);
}
