namespace Amberlyn.Services;

/// <summary>Names of the events, as the analytics networks know them.</summary>
public static class AnalyticsEventNames
{
    public const string LevelStart = "level_start";
    public const string LevelComplete = "level_complete";
    public const string LevelFail = "level_fail";
    public const string LevelRestart = "level_restart";
    public const string NewYorkFinished = "new_york_finished";
    public const string UpgradeStart = "upgrade_start";
    public const string UpgradeComplete = "upgrade_complete";
    public const string TutorialStep = "tutorial_step";
    public const string BoosterSpent = "booster_spent";
    public const string BoosterAccrual = "booster_accrual";
    public const string DailyRewardActivation = "daily_reward_activation";
    public const string DailyRewardPick = "daily_reward_pick";
    public const string AdWatch = "ad_watch";
    public const string IapTransaction = "iap_transaction";
    public const string CoinsAccrual = "coins_accrual";
    public const string CoinsSpend = "coins_spend";
    public const string GemsAccrual = "gems_accrual";
    public const string GemsSpend = "gems_spend";
    public const string CountCoinsTotal = "count_coins_total";
    public const string CountGemsTotal = "count_gems_total";
    public const string CountCoinsSpentTotal = "count_coins_spent_total";
    public const string CountGemsSpentTotal = "count_gems_spent_total";
    public const string BankWindowOpened = "bank_window_opened";
    public const string BankWindowClosed = "bank_window_closed";
    public const string NotenoughRubyOpen = "notenough_ruby_open";
    public const string NotenoughRubyClosed = "notenough_ruby_closed";
    public const string OfferActivation = "offer_activation";
    public const string OfferDeactivation = "offer_deactivation";
    public const string OfferWindowOpen = "offer_window_open";
    public const string OfferWindowClose = "offer_window_close";
    public const string PurchaseFail = "purchase_fail";
    public const string NarrativeStart = "narrative_start";
    public const string NarrativeComplete = "narrative_complete";
    public const string IntroWatch = "intro_watch";
    public const string AchievementUnlocked = "achievement_unlocked";
    public const string AchievementPicked = "achievement_picked";
    public const string DailyTaskActivation = "daily_task_activation";
    public const string DailyTaskDone = "daily_task_done";
    public const string PolicySigned = "policy_signed";
    public const string RemoteConfigEventStarted = "remote_config_event_started";

    // Names of events that the networks know, but the game does not send.
    public const string ContextChanged = "context_changed";
    public const string ApplicationPause = "application_pause";
    public const string ApplicationResume = "application_resume";
    public const string SkinUnlocked = "skin_unlocked";
    public const string SkinsChanged = "skins_changed";
    public const string LevelQuit = "level_quit";
    public const string TutorialStart = "tutorial_start";
    public const string TutorialComplete = "tutorial_complete";
}

/// <summary>Names of the events' parameters, as the analytics networks know them.</summary>
public static class AnalyticsParameterNames
{
    public const string LevelId = "level_id";
    public const string Attempt = "attempt";
    public const string BoosterEnabled = "booster_enabled";
    public const string RecommendationsAmount = "recommendations_amount";
    public const string RecommendationsName = "recommendations_name";
    public const string Coins = "coins";
    public const string SecondChance = "second_chance";
    public const string Combo3Count = "combo3_count";
    public const string Combo4Count = "combo4_count";
    public const string Combo5Count = "combo5_count";
    public const string GoalReached = "goal_reached";
    public const string Amount = "amount";
    public const string Cause = "cause";
    public const string BoostersSpentCount = "boosters_spent_count";
    public const string RestartType = "restart_type";
    public const string LevelsCompletedCount = "levels_completed_count";
    public const string CoinsAmount = "coins_amount";
    public const string RubyAmount = "ruby_amount";
    public const string ProductsPurchasedCount = "products_purchased_count";
    public const string ItemId = "item_id";
    public const string ItemLevel = "item_level";
    public const string SegmentIndex = "segment_index";
    public const string Force = "force";
    public const string StepId = "step_id";
    public const string BoosterId = "booster_id";
    public const string ScreenId = "screen_id";
    public const string ContextId = "context_id";
    public const string AccrualType = "accrual_type";
    public const string Day = "day";
    public const string LevelNumber = "level_number";
    public const string Place = "place";
    public const string ProductType = "product_type";
    public const string ProductId = "product_id";
    public const string CoinsTotal = "coins_total";
    public const string GemsTotal = "gems_total";
    public const string CoinsSpentTotal = "coins_spent_total";
    public const string GemsSpentTotal = "gems_spent_total";
    public const string Number = "number";
    public const string GemsAmount = "gems_amount";
    public const string Resolution = "resolution";
    public const string Name = "name";
    public const string Reason = "reason";
    public const string Cycle = "cycle";
    public const string PurchaseAmount = "purchase_amount";
    public const string DialogueId = "dialogue_id";
    public const string Speed = "speed";
    public const string Success = "success";
    public const string Skipped = "skipped";
    public const string AchievementId = "achievement_id";
    public const string TaskId = "task_id";
    public const string Condition = "condition";
    public const string Event = "event";
    public const string BalanceId = "balance_id";
    public const string PurchasePlace = "purchase_place";
    public const string TransactionId = "transaction_id";
    public const string LocalizedPriceString = "localized_price_string";
    public const string LocalizedTitle = "localized_title";
    public const string LocalizedDescription = "localized_description";
    public const string IsoCurrencyCode = "iso_currency_code";
    public const string LocalizedPrice = "localized_price";

    // Names of parameters that the networks know, but the game does not send.
    public const string LevelTier = "level_tier";
    public const string City = "city";
    public const string LevelIndex = "level_index";
    public const string EntityId = "entity_id";
    public const string TutorialId = "tutorial_id";
    public const string Quantity = "quantity";
    public const string Current = "current";
    public const string From = "from";
    public const string SkinId = "skin_id";
    public const string ItemsClick = "items_click";
    public const string SkinsClick = "skins_click";
    public const string LevelTarget = "lose_target";
    public const string LevelCondition = "level_condition";
    public const string LevelLoseCondition = "level_lose_condition";
    public const string PurchaseScreenId = "purchase_screen_id";
}
