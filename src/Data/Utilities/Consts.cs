namespace Amberlyn.Utilities;

/// <summary>Release that the game's content was made for. Nothing uses it yet.</summary>
public static class PlayerRuntimeSettings
{
    public const int BundleVersionCode = 1;
    public const string BaseVersion = "0.34.15";
}

/// <summary>Fixed values of the game.</summary>
public static partial class Consts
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

        /// <summary>Seconds until the player gets back one life.</summary>
        public const int LifeRestoringTime = 1800;

        /// <summary>Nothing uses it yet.</summary>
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

            /// <summary>Cities in the order in which they are played.</summary>
            public static readonly IReadOnlyList<string> Ordered = [City_1, City_2];
        }
    }

    public static class Game
    {
        public static class Common
        {
            /// <summary>Nothing uses it yet.</summary>
            public const float PodiumShowTime = 5;
            public const float ComboTime = 2;
            public const int MaxComboPoints = 5;
            public const int TimerDanger = 20;
            public const int TimerDangerIntence = 10;
            public const string BoosterFxMacaronGroup = "BoosterFxMacaron";

            /// <summary>Nothing uses it yet.</summary>
            public const string BoosterFxesDefaultIdentity = "Default";
        }

        public static class Character
        {
            public const float MoveSpeed = 5.46f;
            public const float RestoreProgressPerOrder = 0.33f;
            public const float FirstDelay = 2;
            public const float MinWait = 0.1f;
            public const float MakeupSlow = 0.33f;

            // Nothing uses them yet.
            public const float PodiumMoveSpeed = 1;
            public const float PodiumMoveAnimationSpeed = 1.2f;
            public const float FirstWait = 4;
            public const float NormalWaitMin = 3;
            public const float NormalWaitMax = 7;
            public const int CreateMin = 1;
            public const int CreateMax = 2;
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
