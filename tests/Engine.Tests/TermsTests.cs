namespace Amberlyn.Tests;

public sealed class TermsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly TestWorld _world = new();

    public TermsTests()
    {
        File.WriteAllText(Path.Combine(_folder, "English.json"), """{ "PLAY": "Play" }""");
        File.WriteAllText(Path.Combine(_folder, "German.json"), """{ "PLAY": "Spielen" }""");
    }

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Every_file_is_a_language_found_by_name_whatever_the_region()
    {
        var terms = new Terms(_folder);
        Assert.Equal(["English", "German"], terms.Languages);
        Assert.Equal("Play", terms.Translate("PLAY"));
        terms.Use("German (Austria)");
        Assert.Equal(("German", "Spielen"), (terms.Language, terms.Translate("PLAY")));
        Assert.Null(terms.Translate("MISSING"));
        terms.Use("Klingon");
        Assert.Equal("German", terms.Language);
    }

    [Fact]
    public void A_broken_file_is_named_with_its_line_and_the_language_stays()
    {
        File.WriteAllText(Path.Combine(_folder, "German.json"), "{\n  \"PLAY\": \"Spielen\"\n  \"STOP\": \"Halt\"\n}");
        var terms = new Terms(_folder);
        terms.Use("German");
        Assert.Equal(("English", "Play"), (terms.Language, terms.Translate("PLAY")));
        Assert.Contains("German.json, line 3", Assert.Single(_world.Errors), StringComparison.Ordinal);
    }
}
