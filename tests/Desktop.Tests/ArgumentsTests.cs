namespace Amberlyn.Tests;

public sealed class ArgumentsTests
{
    [Fact]
    public void AWholeCommandLineIsUnderstood()
    {
        var arguments = Arguments.Parse(["--offscreen", "--size", "1920x1080", "--open", "Game", "--tap", "960,540@2.5; 10,-20@1", "--shot", "a.png", "--speed", "0.5"]);

        Assert.Equal((1920, 1080), arguments.Size);
        Assert.Equal(("Game", "a.png", 0.5, 1.0), (arguments.Open, arguments.Shot, arguments.Speed, arguments.After));
        Assert.Equal([new Tap(new(960, 540), 2.5), new Tap(new(10, -20), 1)], arguments.Taps);
    }

    [Theory]
    [InlineData("--ofscreen", "--ofscreen")]
    [InlineData("--size", "--size needs a value")]
    [InlineData("--size 1920", "'1920'")]
    [InlineData("--size 0x20", "'0x20'")]
    [InlineData("--after soon", "'soon'")]
    [InlineData("--after -1", "'-1'")]
    [InlineData("--tap 960,540", "'960,540'")]
    [InlineData("--tap 960,540@-1", "'-1'")]
    public void ErrorsNameTheWrongArgument(string line, string expected) =>
        Assert.Contains(expected, Assert.Throws<FormatException>(() => Arguments.Parse(line.Split(' '))).Message);
}
