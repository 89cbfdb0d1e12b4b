using Amberlyn.Data.Progress;

namespace Amberlyn.Tests.Progress;

public sealed class SkinTests
{
    [Fact]
    public void SkinsAreChosenOrFollowAnotherItem()
    {
        using var content = new CopiedContent();
        content.Change("Assets/Bundles/Data/DataAssets/Segments/City_1_0_Cocktail.asset", "\"SkinsList\": []", """
            "SkinsList": [{"SkinID": "Dress", "SkinData": {"DependsOn": "", "Skins": ["red", "blue"]}},
            {"SkinID": "Belt", "SkinData": {"DependsOn": "Dress", "Skins": ["gold"]}}]
            """);
        using var game = new LoadedGame(content.Folder);
        var skins = Locator.Resolve<ISkinsService>()!;
        Assert.Equal(("red", "gold"), (skins.GetUsedSkin("Dress"), skins.GetUsedSkin("Belt")));
        skins.UseSkin("Dress", "blue");
        Assert.Equal(("blue", null), (skins.GetUsedSkin("Dress"), skins.GetUsedSkin("Belt")));
        Assert.Equal("Shoes", skins.GetUsedSkin("Shoes", itemIdAsFallback: true));
        Assert.Equal("Can't get skin for Belt that depends on Dress. Check the config", Assert.Single(game.World.Errors));
    }
}
