namespace Amberlyn.Tests;

public sealed class CatalogueTests
{
    [Fact]
    public void PathsLeadToTemplatesPatternsAndPictures()
    {
        using var world = new TestWorld();
        var content = World.Content;
        content.Add("UI/Forms/Pause", () => new Node().Add(new Node().With(new Picture("Art/Level/stand"))));
        content.AddPattern("Bundles/{0}/Game/Segment_{1}/Scene",
            places => places is [var city, not "9" and var shop] ? new Node { Tag = city + shop } : null);
        content.AddPictures("Bundles/{0}/Bubble/{1}", "Art/Level/{1}");

        Assert.Equal("Pause(Clone)", content.Create("UI/Forms/Pause")!.Name);
        Assert.Equal("City_12", content.Create("Bundles/City_1/Game/Segment_2/Scene")!.Tag);
        Assert.Equal("Art/Level/clutch", content.Create("Bundles/City_1/Bubble/clutch")!.Get<Picture>()!.Key);
        Assert.Equal("Art/Level/clutch", content.Create("Art/Level/clutch")!.Get<Picture>()!.Key);
        Assert.Equal("Art/Level/stand", content.PictureOf("UI/Forms/Pause"));
        Assert.Equal(content.Measure("Art/Level/clutch")!.Size, content.Measure("Bundles/City_1/Bubble/clutch")!.Size);

        string[] nothing =
        [
            "Bundles/City_1/Game/Segment_9/Scene",
            "Bundles/City_1/Game/Segment_2/Scene/More",
            "Bundles/City_1/Bubble/nothing",
            "Art/Level/rail#nothing",
            "Art/Level/nothing",
        ];
        foreach (var missing in nothing)
        {
            Assert.False(content.Has(missing));
            Assert.Null(content.Create(missing));
            Assert.Null(content.PictureOf(missing));
        }
    }
}
