namespace Amberlyn.Tests;

public sealed class LogTests
{
    /// <summary>The desktop may write the log to a file.</summary>
    [Theory]
    [InlineData(typeof(IOException))]
    [InlineData(typeof(ArgumentOutOfRangeException))]
    public void TheGameGoesOnIfTheLogCannotBeWritten(Type error)
    {
        var console = Console.Error;
        using var full = new FullDisk((Exception)Activator.CreateInstance(error)!);
        Console.SetError(full);
        try
        {
            Log.Error("");
        }
        finally
        {
            Console.SetError(console);
        }
        Assert.True(full.IsAsked);
    }

    private sealed class FullDisk(Exception error) : StringWriter
    {
        public bool IsAsked { get; private set; }

        public override void WriteLine(string? value)
        {
            IsAsked = true;
            throw error;
        }
    }
}
