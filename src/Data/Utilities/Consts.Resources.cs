namespace Amberlyn.Utilities;

public static partial class Consts
{
    /// <summary>
    /// Content paths of pictures and templates. In paths that begin with "Bundles/", {0} is the city, and {1} after "Segment_" is the shop.
    /// </summary>
    public static class Resources
    {
        public static class Common
        {
            public const string UiLevelParameterIconFormat = "UI/Icons/Level/{0}/{1}";
            public const string UiRewardIconFormat = "UI/Icons/Rewards/{0}";
            public const string UiBoosterIconsFormat = "UI/Panels/Boosters/Icons/{0}";
            public const string UiBoosterGrayscaleIconsFormat = "UI/Panels/Boosters/GrayIcons/{0}";
            public const string UiPopupIcons = "UI/Icons/Popup";
            public const string UiImmortalityIcon = "UI/Icons/Rewards/EnergyInfinite";
            public const string UiNarrativeEpisodes = "UI/Narrative/Episodes/Episode{0}";
            public const string UiWardrobeIcons = "UI/Icons/Wardrobe/{0}";
            public const string UiWardrobeCraftViews = "UI/Icons/Wardrobe/CraftView/{0}";
            public const string UiWardrobeShopIcons = "UI/Icons/Wardrobe/{0}/Segment_{1}/{2}";
            public const string UiWardrobeCraftShopIcons = "UI/Icons/Wardrobe/CraftView/{0}/Segment_{1}/{2}";
            public const string UiPhotosessionThemeIcon = "UI/Icons/Themes/{0}";
        }

        public static class Map
        {
            public const string ShopIconFormat = "Bundles/{0}/Map/ShopIcons/Shop_{1}";
            public const string LevelsComingSoon = "Map/LevelsComingSoon";
        }

        public static class Game
        {
            public const string CharacterFormat = "Bundles/{0}/Game/Characters/Character_{1}";
            public const string SceneTemplateFormat = "Bundles/{0}/Game/Segment_{1}/Scene";
            public const string SceneItemFormat = "Bundles/{0}/Game/Segment_{1}/Scene/{2}";
            public const string SceneItemIndexFormat = "Bundles/{0}/Game/Segment_{1}/Scene/{2}_{3}";
            public const string HolderProductFormat = "Bundles/{0}/Game/Segment_{1}/Holder/{2}";
            public const string BubbleFormat = "Bundles/{0}/Game/Segment_{1}/Bubble/{2}";
            public const string SelectorFormat = "Bundles/{0}/Game/Segment_{1}/Selector/{2}";
            public const string RewardsProductionFormat = "Bundles/{0}/Game/Segment_{1}/Rewards/Production/{2}";
            public const string EquipmentsItemFormat = "Bundles/{0}/Game/Segment_{1}/Equipments/{2}/{3}/{4}";
            public const string AttachmentsFrontFormat = "Bundles/{0}/Game/Segment_{1}/Attachments/Front";
            public const string AttachmentsBackFormat = "Bundles/{0}/Game/Segment_{1}/Attachments/Back";
            public const string SharedEquipmentsItemFormat = "Game/Shared/Equipments/{0}/{1}/{2}";
            public const string EquipmentEmpty = "Game/Shared/Equipments/Empty";
            public const string BoosterFxFormat = "Game/Shared/Fx/Boosters/{0}";
            public const string OrderFxFormat = "Game/Shared/Fx/OrderEffects/{0}";
            public const string SharedSceneItemFormat = "Game/Shared/Scene/{0}";
        }

        public static class Shop
        {
            public const string SceneItemFormat = "Bundles/{0}/Shop/Segment_{1}/Scene/{2}";
            public const string UpgradeListIconFormat = "Bundles/{0}/Shop/Segment_{1}/UpgradeListIcons/{2}-{3}";
            public const string UpgradeIconFormat = "Bundles/{0}/Shop/Segment_{1}/UpgradeIcons/{2}-{3}";

            /// <summary>Icon of a station whose look depends on another station: {4} is the other station's id and {5} its level.</summary>
            public const string DependentUpgradeIconFormat = UpgradeIconFormat + "-{4}-{5}";

            public const string DeliveryIconFormat = "Bundles/{0}/Shop/Segment_{1}/DeliveryIcons/{2}-{3}";
        }

        public static class GlobalMap
        {
            public const string CityViewFormat = "GlobalMap/CityViews/{0}";
            public const string CityIconFormat = "GlobalMap/CityIcons/City_{0}";
        }

        public static class Lobby
        {
            public const string IconItemFormat = "Lobby/{0}/Icons/{1}";
        }
    }
}
