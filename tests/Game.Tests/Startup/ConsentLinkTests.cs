using Amberlyn.Startup;

namespace Amberlyn.Tests.Startup;

public sealed class ConsentLinkTests
{
    [Theory]
    [InlineData("English")]
    [InlineData("German")]
    public void EachLinkOfTheConsentTellsItsOwnNameAndTheGapNone(string language)
    {
        using var world = new TestWorld();
        World.Terms.Use(language);
        Boot.Start();
        world.Run(0.5);
        var helper = Scenes.All.SelectMany(scene => scene.GetAll<GDPRLinkHelper>()).Single();
        var links = helper.Node.WorldBox;
        Tap(0.25f);
        var heard = new List<string>();
        helper.OnGDPRLinkClicked += heard.Add;
        Tap(0.25f);
        Tap(0.5f);
        Tap(0.75f);
        Assert.Equal(["Terms", "Privacy"], heard);

        void Tap(float share) => world.Tap(links.Min + links.Size * new Vector2(share, 0.5f));
    }
}
