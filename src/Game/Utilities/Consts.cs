namespace Amberlyn.Utilities;

/// <summary>Which release the game's content was made for. Nothing depends on it.</summary>
public static class PlayerRuntimeSettings
{
    public const int BundleVersionCode = 1;
    public const string BaseVersion = "0.34.15";
}

/// <summary>The game's fixed values.</summary>
public static class Consts
{
    public static class App
    {
        public const int SavesVersion = 16;
        public const string AppId = "com.corvane.amberlyn";
        public const string BackendConfigName = "RC";
        public const string PolicySignedMessageSentKey = "PolicySignedMessageSent";
    }

    /// <summary>Keys of stored settings.</summary>
    public static class RemoteConfig
    {
        public const string BalanceIdCheatPrefs = "BalanceIdPrefs";
        public const string EventPrefs = "Event";
    }

    public static class Common
    {
        public const int MaxLives = 5;

        /// <summary>Seconds for one life.</summary>
        public const int LifeRestoringTime = 1800;

        public const int MaxDropIconsCount = 5;
        public const int SecondsInAMinute = 60;
        public const int SecondsInAnHour = 3600;
        public const int SecondsInADay = 86400;
    }

    public static class Map
    {
        public static readonly Vector2 PartTextureSize = new(1080, 1080);

        public const int RateUsRedirectCondition = 4;

        public static class Cities
        {
            public const string City_1 = "City_1";
            public const string City_2 = "City_2";
            public const string DefaultCity = City_1;

            /// <summary>In the order in which they are played.</summary>
            public static readonly IReadOnlyList<string> Ordered = [City_1, City_2];
        }
    }

    public static class Game
    {
        public static class Common
        {
            public const float PodiumShowTime = 5;
            public const float ComboTime = 2;
            public const int MaxComboPoints = 5;
            public const int TimerDanger = 20;
            public const int TimerDangerIntence = 10;
            public const string BoosterFxMacaronGroup = "BoosterFxMacaron";
            public const string BoosterFxesDefaultIdentity = "Default";
        }

        public static class Character
        {
            public const float MoveSpeed = 5.46f;
            public const float PodiumMoveSpeed = 1;
            public const float PodiumMoveAnimationSpeed = 1.2f;
            public const float RestoreProgressPerOrder = 0.33f;
            public const float FirstDelay = 2;
            public const float FirstWait = 4;
            public const float MinWait = 0.1f;
            public const float NormalWaitMin = 3;
            public const float NormalWaitMax = 7;
            public const int CreateMin = 1;
            public const int CreateMax = 2;
            public const float MakeupSlow = 0.33f;
        }
    }

    public static class Boosters
    {
        public const string ExtraCoins = nameof(ExtraCoins);
        public const string ExtraClients = nameof(ExtraClients);
        public const string ExtraTime = nameof(ExtraTime);
        public const string SuperIron = nameof(SuperIron);
        public const string Macaron = nameof(Macaron);
        public const string ProductDropped = nameof(ProductDropped);
        public const string ProductBroken = nameof(ProductBroken);
        public const string OrderFailed = nameof(OrderFailed);
        public const string SkipWorktime = nameof(SkipWorktime);
        public const string LastChance = nameof(LastChance);
    }

    public static class Playlists
    {
        public const string Map = nameof(Map);
        public const string Game = nameof(Game);
        public const string Intro = nameof(Intro);
        public const string Photosession = nameof(Photosession);
    }

    public static class Sounds
    {
        public const string Click = "click";
        public const string UpgradeBuy = "upgrade_buy";
        public const string UpgradeTrans = "upgrade_trans";
        public const string ClientAppear = "client_appear";
        public const string TaskAppear = "task_appear";
        public const string ClientHappy = "client_happy";
        public const string ClientWait = "client_wait";
        public const string Fail = "fail";
        public const string Combo_1 = "combo_1";
        public const string Combo_2 = "combo_2";
        public const string Achievement = "combo_4";
        public const string Count = "count";
        public const string Win = "win";
        public const string Lose = "lose";
        public const string StartGame = "start_game";
        public const string Prize = "prize";
        public const string Ticket = "ticket";
        public const string LoseTip = "iron_unable";
    }

    /// <summary>Where pictures and templates stand in the catalogue. In "Bundles/…", {0} is the city and, after "Segment_", {1} the shop.</summary>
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
            public const string LevelTargetFormat = "Bundles/{0}/Game/Segment_{1}/LevelTarget/{2}";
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

    public static class Colors
    {
        public const float TextDisabledAlpha = 0.75f;
    }

    public static class SortingLayers
    {
        public const string UI = "UI";
    }

    public static class DailyTasks
    {
        public const string TargetIconsPath = "UI/Icons/DailyTasks/";
    }

    public static class Network
    {
        /// <summary>Seconds.</summary>
        public const float PingTimeout = 5;
    }
}
