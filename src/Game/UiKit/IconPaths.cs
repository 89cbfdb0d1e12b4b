namespace Amberlyn.UiKit;

/// <summary>Several paths of the catalogue show one picture: an icon has one file, named after what it stands for.</summary>
public static class IconPaths
{
    public static void Register()
    {
        World.Content.AddPictures("UI/Icons/Level/{0}/{1}", "Art/Icons/{1}");
        World.Content.AddPictures("UI/Icons/Rewards/{0}", "Art/Icons/{0}");
        World.Content.AddPictures("UI/Icons/Popup/{0}", "Art/Icons/{0}");
        World.Content.AddPictures("UI/Panels/Boosters/Icons/{0}", "Art/Boosters/{0}");
        World.Content.AddPictures("UI/Panels/Boosters/GrayIcons/{0}", "Art/Boosters/{0}:off");
    }
}
