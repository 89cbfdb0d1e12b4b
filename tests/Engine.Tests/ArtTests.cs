using System.Xml.Linq;

namespace Amberlyn.Tests;

/// <summary>Checks all pictures of the game.</summary>
public sealed class ArtTests
{
    private static readonly HashSet<string> Allowed =
        ["svg", "defs", "g", "path", "rect", "circle", "ellipse", "use", "linearGradient", "radialGradient", "stop", "clipPath"];

    [Fact]
    public void EveryPictureCanBeDrawnAndUsesOnlyAllowedElements()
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
            faults.AddRange(elements.Select(element => element.Name.LocalName).Except(Allowed).Select(name => $"{key}: <{name}>"));
            foreach (var attribute in elements.Attributes())
            {
                var isLink = attribute.Name.LocalName == "href";
                if (!isLink && !attribute.Value.StartsWith("url(#")) continue;
                var name = isLink ? attribute.Value[1..] : attribute.Value[5..^1];
                if (!ids.Contains(name)) faults.Add($"{key}: nothing is called '{name}'");
            }
        }
        Problems.None(world.Errors.Concat(faults));
    }
}
