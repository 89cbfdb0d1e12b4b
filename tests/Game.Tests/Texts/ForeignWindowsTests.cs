using System.Text.RegularExpressions;

namespace Amberlyn.Tests.Texts;

/// <summary>Opens every window in a language that has a single letter: whatever else can be read there is no text of the tables.</summary>
public sealed partial class ForeignWindowsTests : IDisposable
{
    private readonly CopiedContent _content = new("Art", "Figures", "Fonts", "Particles");

    [Fact]
    public void NoWindowHasWordsOfItsOwn()
    {
        _content.Edit("Texts/English.json", texts =>
        {
            foreach (var (term, text) in texts.AsObject().ToArray())
                texts[term] = Letter().Replace($"{text}", static found => found.Length > 1 ? found.Value : "ä");
        });
        using var world = new TestWorld(contentFolder: _content.Folder);
        Problems.None(FilledWindows.OpenAll(world).SelectMany(window => window.Form.Node.GetAll<Label>().Select(label => label.Text.Replace(World.Files.Path, ""))
            .Where(text => Letter().Matches(text).Any(found => found.Length == 1)).Select(text => $"{window.Name}: {text}")), "These words stand in the code. Put them into content/Texts:");
    }

    public void Dispose() => _content.Dispose();

    /// <summary>A single letter; or a whole placeholder, a tag, or what is written alike in every language: "x3", "2 h.", "COMBO", the version, the name of a language.</summary>
    [GeneratedRegex(@"\{[^}]*\}|<[^>]*>|Version: .*|Deutsch|x\d|\d h\.|COMBO|combo|[A-Za-z]")]
    private static partial Regex Letter();
}
