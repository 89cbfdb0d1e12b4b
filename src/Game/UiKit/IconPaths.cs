namespace Amberlyn.UiKit;

/// <summary>Several paths of the catalogue show one picture: an icon has one file, named after what it stands for.</summary>
public static class IconPaths
{
    public static void Register()
    {
        Wares.Register();
        World.Content.AddPictures("UI/Icons/Level/{0}/{1}", "Art/Icons/{1}");
        World.Content.AddPictures("UI/Icons/Rewards/Coins", "Art/Icons/CoinsCity_1");
        World.Content.AddPictures("UI/Icons/Rewards/Booster", "Art/Things/gift");
        World.Content.AddPictures("UI/Icons/Rewards/{0}", "Art/Icons/{0}");
        World.Content.AddPictures("UI/Icons/Popup/Done", "Art/Ui/check-badge");
        World.Content.AddPictures("UI/Icons/Popup/{0}", "Art/Icons/{0}");
        World.Content.AddPictures("UI/Panels/Boosters/Icons/{0}Big", "Art/Boosters/{0}");
        World.Content.AddPictures("UI/Panels/Boosters/Icons/{0}", "Art/Boosters/{0}");
        World.Content.AddPictures("UI/Panels/Boosters/GrayIcons/{0}", "Art/Boosters/{0}:off");
        World.Content.AddPictures("UI/Icons/Themes/{0}", "Art/Themes/{0}");
        World.Content.AddPictures("UI/Narrative/Episodes/{0}", "Art/Episodes/{0}");
        World.Content.AddPictures("UI/Icons/DailyTasks/GetLevelStars", "Art/Icons/Stars");
        World.Content.AddPictures("UI/Icons/DailyTasks/{0}-{1}-{2}", "Art/Icons/{2}");
        World.Content.AddPictures("UI/Icons/DailyTasks/{0}", "Art/Icons/{0}");
        World.Content.AddPictures("Map/LevelsComingSoon", "Art/Map/shop-rosa:off|Art/Map/scaffold");
        World.Content.AddPictures("Bundles/{0}/Map/ShopIcons/Shop_{1}", static places =>
            int.TryParse(places[1], out var number) ? $"Art/Map/shop-rosa:{places[0]}/{number - 1}" : null);
        World.Content.AddPictures(Consts.Resources.GlobalMap.CityViewFormat, static places => City(places[0]));
        World.Content.AddPictures(Consts.Resources.GlobalMap.CityIconFormat, static places => City("City_" + places[0]));
        World.Content.AddPictures("UI/Icons/Wardrobe/{0}", static places => Garment(places[0]));
        World.Content.AddPictures("UI/Icons/Wardrobe/CraftView/{0}", static places => Wares.ToPaper(Garment(places[0])));
    }

    private static string City(string id) => $"Art/Map/postcard#back:{id}|Art/Map/shop-rosa:{id}/0@Art/Map/postcard#hold";

    /// <summary>A garment of the wardrobe looks as the heroine wears it.</summary>
    private static string? Garment(string id) =>
        Figure.PartsOf("Avatar").Keys.FirstOrDefault(skin => skin.EndsWith('/' + id)) is { } skin ? Wares.PictureOf("Avatar", skin) : null;
}
