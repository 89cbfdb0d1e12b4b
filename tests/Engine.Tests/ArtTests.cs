using System.Xml.Linq;

namespace Amberlyn.Tests;

/// <summary>Walks over all pictures of the game.</summary>
public class ArtTests
{
    private static readonly HashSet<string> Allowed =
        ["svg", "defs", "g", "path", "rect", "circle", "ellipse", "use", "linearGradient", "radialGradient", "stop", "clipPath"];

    [Fact]
    public void EveryPictureCanBeDrawnAndUsesOnlyWhatAllRenderersShare()
    {
        using var world = new TestWorld();
        var faults = new List<string>();
        foreach (var path in Directory.EnumerateFiles(TestWorld.ContentFolder, "*.svg", SearchOption.AllDirectories).Order())
        {
            var key = Path.ChangeExtension(Path.GetRelativePath(TestWorld.ContentFolder, path), null).Replace('\\', '/');
            if (World.Content.Measure(key) is null || World.Content.ReadPicture(key) is not { } file) continue;
            foreach (var part in file.Parts) World.Content.Measure($"{key}#{part.Id}");

            var elements = XDocument.Load(path).Descendants().ToArray();
            var ids = elements.Attributes("id").Select(id => id.Value).ToHashSet();
            foreach (var element in elements.Where(element => !Allowed.Contains(element.Name.LocalName))) faults.Add($"{key}: <{element.Name.LocalName}>");
            foreach (var attribute in elements.Attributes())
            {
                var name = attribute.Value.StartsWith("url(#") ? attribute.Value[5..^1] : attribute.Name.LocalName == "href" ? attribute.Value[1..] : null;
                if (name is not null && !ids.Contains(name)) faults.Add($"{key}: nothing is called '{name}'");
            }
        }
        Assert.Empty(world.Errors.Concat(faults));
    }
}
