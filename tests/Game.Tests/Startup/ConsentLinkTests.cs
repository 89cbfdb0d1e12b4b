using Amberlyn.Data;
using Amberlyn.Startup;
using Amberlyn.Texts;

namespace Amberlyn.Tests.Startup;

public sealed class ConsentLinkTests
{
    [Theory]
    [InlineData("English")]
    [InlineData("German")]
    public void ConsentLinksWithoutAddressShowTheirOwnTexts(string language)
    {
        using var world = new TestWorld();
        World.Terms.Use(language);
        Boot.Start();
        world.Run(0.5);
        var helper = Scenes.All.SelectMany(scene => scene.GetAll<GDPRLinkHelper>()).Single();
        var heard = new List<string>();
        helper.OnGDPRLinkClicked += heard.Add;
        Assert.Contains(ScriptLocalization.AGREEMENTS.TERMS, Read(0.25f));
        Assert.Empty(Read(0.5f));
        Assert.Contains(Read(0.75f), text => text.Contains(World.Files.Path));
        PrivateSettings.Now = new() { TermsUrl = "https://example.com" };
        Assert.Empty(Read(0.25f));
        Assert.Equal(["Terms", "Privacy", "Terms"], heard);

        string[] Read(float share)
        {
            var links = helper.Node.WorldBox;
            world.Tap(links.Min + links.Size * new Vector2(share, 0.5f));
            world.Run(0.5);
            if (Scenes.FindAll<FormAgreement>().SingleOrDefault() is not { } form) return [];
            string[] texts = [.. form.Node.GetAll<Label>().Select(label => label.Text)];
            world.Tap(form.Node.GetAll<Label>().Single(label => label.Text == ScriptLocalization.OK).Node);
            world.Run(0.5);
            return texts;
        }
    }
}
