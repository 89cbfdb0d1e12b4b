namespace Amberlyn.Tests.Framework;

public sealed class ConfigTests
{
    [Fact]
    public void ATableIsReadOnceAndAnswersById()
    {
        var content = Directory.CreateTempSubdirectory("amberlyn-content-");
        Directory.CreateDirectory(Path.Combine(content.FullName, "Configs"));
        File.WriteAllText(Path.Combine(content.FullName, "Configs/Doors.json"), """{"_data": [{"Id": "a", "Width": 1}, {"Id": "b", "Width": 2}, {"Id": "a", "Width": 3}]}""");
        using (var world = new TestWorld(contentFolder: content.FullName))
        {
            var doors = ConfigManager.Load<Doors>()!;
            Assert.Equal((1, 2, null), (doors.GetById("a")!.Width, doors.GetById("b")!.Width, doors.GetById("c")));
            Assert.Equal(["Key \"a\" already exists"], world.Errors);
            Assert.Same(doors, ConfigManager.Load<Doors>());
            Assert.Null(ConfigManager.Load<KernelConfig>());
        }
        content.Delete(recursive: true);
    }

    private sealed class Doors : ConfigIdentity<Door>;

    private sealed record Door(string Id, int Width) : IConfigIdentity;
}
