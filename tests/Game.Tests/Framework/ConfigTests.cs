/*
 * Writes a small table to a temporary content folder and checks that ConfigManager loads it once,
 * finds records by id and returns null for a table without a file.
 */
namespace Amberlyn.Tests.Framework;

public sealed class ConfigTests : IDisposable
{
    private readonly string _content = TestWorld.MakeFolder();

    /// <summary>
    /// Runs after the test method, whose `using` has already disposed the world that reads this
    /// folder.
    /// </summary>
    public void Dispose() => Directory.Delete(_content, recursive: true);

    [Fact]
    public void TablesAreReadOnceAndFindRecordsById()
    {
        Directory.CreateDirectory(Path.Combine(_content, "Configs"));
        File.WriteAllText(Path.Combine(_content, "Configs/Doors.json"), """{"_data": [{"Id": "a", "Width": 1}, {"Id": "b", "Width": 2}, {"Id": "a", "Width": 3}]}""");
        using var world = new TestWorld(contentFolder: _content);
        var doors = ConfigManager.Load<Doors>()!;
        // Of the two records "a" the first one stays, with width 1, and the other is only
        // reported.
        Assert.Equal((1, 2, null), (doors.GetById("a")!.Width, doors.GetById("b")!.Width, doors.GetById("c")));
        Assert.Equal(["Key \"a\" already exists"], world.Errors);
        Assert.Same(doors, ConfigManager.Load<Doors>());
        Assert.Null(ConfigManager.Load<KernelConfig>());
    }

    private sealed class Doors : ConfigIdentity<Door>;

    private sealed record Door(string Id, int Width) : IConfigIdentity;
}
