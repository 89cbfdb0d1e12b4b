using System.Text.Json.Nodes;

namespace Amberlyn.Tests;

/// <summary>Copies the game's data and texts, and further folders if wanted, so that a test can break them.</summary>
internal sealed class CopiedContent : IDisposable
{
    public CopiedContent(params string[] more)
    {
        foreach (var folder in (string[])["Assets/Bundles/Data", "Settings", "Texts", .. more])
        {
            foreach (var file in Directory.EnumerateFiles(Path.Combine(TestWorld.ContentFolder, folder), "*", SearchOption.AllDirectories))
            {
                var copy = Path.Combine(Folder, Path.GetRelativePath(TestWorld.ContentFolder, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
        }
    }

    public string Folder { get; } = TestWorld.MakeFolder();

    /// <summary>Replaces the first occurrence of a text and returns its line number.</summary>
    public int Change(string file, string right, string wrong)
    {
        var path = Path.Combine(Folder, file);
        var text = File.ReadAllText(path);
        var place = text.IndexOf(right, StringComparison.Ordinal);
        Assert.True(place >= 0, $"{file} has changed: no {right}");
        File.WriteAllText(path, text[..place] + wrong + text[(place + right.Length)..]);
        return text.AsSpan(0, place).Count('\n') + 1;
    }

    public void Edit(string file, Action<JsonNode> change)
    {
        var path = Path.Combine(Folder, file);
        var data = JsonNode.Parse(File.ReadAllText(path))!;
        change(data);
        File.WriteAllText(path, data.ToJsonString());
    }

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}
