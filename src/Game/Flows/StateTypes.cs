namespace Amberlyn.Flows;

/// <summary>States from which the state machines are built. The name of a value is the name of its state in every machine.</summary>
public enum StateTypes
{
    CoinsExchange, Bank, ShopBoosters, Bank_FromBoosters, Bank_FromUpgrades, Bank_FromDelivery, Settings, LivesStatus, NotEnoughGems,
    AppUpgradeRewards_MapSequence, AppUpgradeRewards, SegmentRewards_MapSequence, SegmentRewards, MapShop_MapSequence, MapShop,
    WaitMapShopPresented, PassAnimation, LevelAnimations, NewPackAnimation, AfterNewPackLevelAnimations, DeliveryComplete_MapSequence,
    DeliveryComplete, ShopUpgrades_MapSequence, ShopUpgrades, PromoPopUp_MapSequence, PromoPopUp, PromoSupport_MapSequence, PromoSupport,
    AchievementsNotification_MapSequence, AchievementsNotification, LevelStart_MapSequence, LevelStart, Social, MapSuggestSocial,
    ChangeLanguage, Privacy, PromoGifts, SuggestLoadCloudSaves, ShopOpeningRewards, LevelPackLocked, CompleteLevels, LevelsComingSoon,
    AchievementsWindow, DailyTasksCompleted, RateUs, SavesConsole, CompletedLevelRewards, Narrative, GameMain, GameOverDoubleRewards,
    GameOverWin, GameOverLose, LastChance, Bank_FromLastChance, LastChanceConfirmation, ExitGame, ProcessExitGame, ExitConfirmation,
    RestartGame, RestartConfirmation, GamePause, GlobalMapWindow, Photosession_Estimate, Photosession_GameOverWin,
    Photosession_GameOverLose, Photosession_Pause, NarrativeRewards,
}

/// <summary>Names of the states that sign the player in or out, or suggest to sign in.</summary>
public enum SocialStateNames { SocialLogin, SocialLogout, SuggestSocialLogin }
