using Amberlyn.Data;
using Amberlyn.Looks;
using Amberlyn.PhotoSession;

namespace Amberlyn.Tests.Looks;

public sealed class OutfitTests
{
    private const string Top = "Blouse/blouse_default", Bottom = "Shorts/short_default", Shoes = "Shoes/Shoes_default";

    [Theory]
    [InlineData("", $"{Top} {Bottom} {Shoes}")]
    [InlineData("Dress=dress_1_1", $"{Shoes} Dress/dress_1_1")]
    [InlineData("Dress=dress_1_1 Top=top_2_1", $"{Shoes} Top/top_2_1 {Bottom}")]
    [InlineData("Top=top_2_1 Bottom=bottom_2_1 Dress=dress_1_1 Shoes=shoes_1_1", "Shoes/shoes_1_1 Dress/dress_1_1")]
    [InlineData("Top=top_2_1 Bottom=bottom_2_1 Shoes=forgotten", $"Top/top_2_1 Bottom/bottom_2_1 {Shoes}")]
    public void OutfitsAreCompleteWithoutOverlappingGarments(string garments, string skins)
    {
        using var game = new LoadedGame();
        var outfit = new Outfit();
        outfit.Equip(from garment in garments.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            let parts = garment.Split('=')
            select KeyValuePair.Create(Enum.Parse<GarmentType>(parts[0]), parts[1]));
        Assert.Equal(skins, string.Join(' ', outfit.Skins.Skip(2)));
        Assert.Equal(garments.Contains("forgotten"), game.World.Errors.Any());
    }

    [Theory]
    [InlineData(GarmentType.Dress, $"Shoes/pumps Hat/beret {Top} {Bottom}")]
    [InlineData(GarmentType.Shoes, $"{Shoes} Dress/gown Hat/beret")]
    [InlineData(GarmentType.Hat, "Shoes/pumps Dress/gown")]
    public void RemovedGarmentsAreReplacedByBasicClothes(GarmentType type, string skins)
    {
        var outfit = new Outfit();
        outfit.Equip(GarmentType.Dress, "Dress/gown");
        outfit.Equip(GarmentType.Shoes, "Shoes/pumps");
        outfit.Equip(GarmentType.Hat, "Hat/beret");
        outfit.Equip(type, "");
        Assert.Equal(skins, string.Join(' ', outfit.Skins.Skip(2)));
    }

    [Theory]
    [InlineData("Dress Shoes", "")]
    [InlineData("Top Bottom Shoes", "")]
    [InlineData("", "Dress Top Bottom Shoes")]
    [InlineData("Top", "Bottom Shoes")]
    [InlineData("Bottom Shoes", "Top")]
    public void MissingGarmentsOfAnOutfitAreFound(string worn, string missing) =>
        Assert.Equal(missing, string.Join(' ', FormConfirmPhotosessionMediator.FindMissing(
            worn.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToDictionary(Enum.Parse<GarmentType>, static slot => slot))));
}
