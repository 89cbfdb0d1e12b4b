namespace Amberlyn.Framework;

/// <summary>Names of the containers that hold the windows, from back to front.</summary>
public static class FormLayerNames
{
    public const string ElementsBottom = nameof(ElementsBottom);
    public const string Bottom = nameof(Bottom);
    public const string ElementsMiddle = nameof(ElementsMiddle);
    public const string Default = nameof(Default);
    public const string ElementsTop = nameof(ElementsTop);
    public const string TopMost = nameof(TopMost);
    public const string ScreenBlocker = nameof(ScreenBlocker);
    public const string Tutorial = nameof(Tutorial);
    public const string CheatsPanel = nameof(CheatsPanel);

    /// <summary>
    /// All containers. The tutorial lies above the screen blocker, because some of its bubbles take presses while the screen is blocked.
    /// </summary>
    public static readonly IReadOnlyList<string> BackToFront =
        [ElementsBottom, Bottom, ElementsMiddle, Default, ElementsTop, TopMost, ScreenBlocker, Tutorial, CheatsPanel];
}

/// <summary>Names of the windows, by which the <see cref="UIManager"/> finds their templates.</summary>
public static class FormNames
{
    public const string ScreenBlocker = nameof(ScreenBlocker);
    public const string Tutorial = nameof(Tutorial);
    public const string DialogConfirmation = nameof(DialogConfirmation);
    public const string GameHUD = nameof(GameHUD);
    public const string ElementsBottomUI = nameof(ElementsBottomUI);
    public const string ElementsMiddleUI = nameof(ElementsMiddleUI);
    public const string ElementsTopUI = nameof(ElementsTopUI);
    public const string ShopBoosters = nameof(ShopBoosters);
    public const string LevelStart = nameof(LevelStart);
    public const string LivesStatus = nameof(LivesStatus);
    public const string Settings = nameof(Settings);
    public const string GameOverWin = nameof(GameOverWin);
    public const string GameOverLose = nameof(GameOverLose);
    public const string LastChance = nameof(LastChance);
    public const string GamePause = nameof(GamePause);
    public const string GameExitConfirmation = nameof(GameExitConfirmation);
    public const string LastChanceConfirmation = nameof(LastChanceConfirmation);
    public const string GameRestartConfirmation = nameof(GameRestartConfirmation);
    public const string GameNewItems = nameof(GameNewItems);
    public const string MapHUD = nameof(MapHUD);
    public const string GameUpdate = nameof(GameUpdate);
    public const string UpgradeShopItem = nameof(UpgradeShopItem);
    public const string MapViewElementsUI = nameof(MapViewElementsUI);
    public const string MapShop = nameof(MapShop);
    public const string ChangeLanguage = nameof(ChangeLanguage);
    public const string Privacy = nameof(Privacy);
    public const string GamePreStart = nameof(GamePreStart);
    public const string CoinsExchange = nameof(CoinsExchange);
    public const string GameTopMostHUD = nameof(GameTopMostHUD);
    public const string MapTopMostHUD = nameof(MapTopMostHUD);
    public const string ShopOpeningRewards = nameof(ShopOpeningRewards);
    public const string LevelPackLocked = nameof(LevelPackLocked);
    public const string DailyRewards = nameof(DailyRewards);
    public const string ShopUpgrades = nameof(ShopUpgrades);
    public const string DeliveryComplete = nameof(DeliveryComplete);
    public const string DoubleDailyRewards = nameof(DoubleDailyRewards);
    public const string GameOverDoubleRewards = nameof(GameOverDoubleRewards);
    public const string PromoPopUpStarter = nameof(PromoPopUpStarter);
    public const string PromoPopUpRubiesDiscountPack = nameof(PromoPopUpRubiesDiscountPack);
    public const string PromoPopUpRubyFund = nameof(PromoPopUpRubyFund);
    public const string PromoPopUpCouturier = nameof(PromoPopUpCouturier);
    public const string PromoPopUpFashionIcon = nameof(PromoPopUpFashionIcon);
    public const string PromoPopUpChoice = nameof(PromoPopUpChoice);
    public const string PromoGifts = nameof(PromoGifts);
    public const string RemoteConfig = nameof(RemoteConfig);
    public const string CompleteLevels = nameof(CompleteLevels);
    public const string LevelsComingSoon = nameof(LevelsComingSoon);
    public const string NarrativeProgressHUD = nameof(NarrativeProgressHUD);
    public const string Narrative = nameof(Narrative);
    public const string NarrativeEpisodes = nameof(NarrativeEpisodes);
    public const string AchievementsNotification = nameof(AchievementsNotification);
    public const string AchievementsWindow = nameof(AchievementsWindow);
    public const string GlobalMapWindowState = "GlobalMapWindow";
    public const string NotEnoughGemsState = "NotEnoughGems";
    public const string PromoSupport = nameof(PromoSupport);
    public const string SegmentRewards = nameof(SegmentRewards);
    public const string AppUpgradeRewards = nameof(AppUpgradeRewards);
    public const string Bank = nameof(Bank);
    public const string DailyTasksRewards = nameof(DailyTasksRewards);
    public const string ForceDailyTask = nameof(ForceDailyTask);
    public const string AdditionalResources = nameof(AdditionalResources);
    public const string RateUs = nameof(RateUs);
    public const string AdRewards = nameof(AdRewards);
    public const string Cheats = nameof(Cheats);
    public const string CheatsHUD = nameof(CheatsHUD);
    public const string SavesConsole = nameof(SavesConsole);
    public const string CompletedLevelRewards = nameof(CompletedLevelRewards);
    public const string ConfirmPhotosession = "PhotosessionStart";
    public const string PhotosessionHUD = nameof(PhotosessionHUD);
    public const string Estimate = "PhotosessionEstimate";
    public const string PhotosessionPrestart = nameof(PhotosessionPrestart);
    public const string PhotosessionMagazine = nameof(PhotosessionMagazine);
    public const string PhotosessionGameOverWin = nameof(PhotosessionGameOverWin);
    public const string PhotosessionGameOverLose = nameof(PhotosessionGameOverLose);
    public const string PhotosessionPause = nameof(PhotosessionPause);
    public const string PhotosessionStartConfirm = nameof(PhotosessionStartConfirm);
    public const string LobbyHUD = nameof(LobbyHUD);
    public const string Wardrobe = nameof(Wardrobe);
    public const string WardrobeSelector = nameof(WardrobeSelector);
    public const string BundlesConsole = nameof(BundlesConsole);
}
