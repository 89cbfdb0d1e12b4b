namespace Amberlyn.Services;

/// <summary>Tells nobody yet.</summary>
public sealed class CustomAnalyticsService : IAnalytics
{
    public void Init() { }

    public void LevelStartEvent(string boosterEnabled, string lastSeenLevelID, int levelAttempt, int recommendationsAmount, string recommendationsNames) { }

    public void LevelCompleteEvent(string lastSeenLevelID, int levelAttempt, int coins, string secondChance, int combo3Count, int combo4Count, int combo5Count, string goalReached, int amount, int recommendationsAmount, string recommendationsNames) { }

    public void LevelFailEvent(string lastSeenLevelID, string cause, int boostersSpentCount, int combo3Count, int combo4Count, int combo5Count, string goalReached, int amount, int recommendationsAmount, string recommendationsNames) { }

    public void LevelRestartEvent(string lastSeenLevelID, string boosterEnabled, string restartType) { }

    public void NewYorkFinishedEvent(int levelsCompletedCount, int coinsAmount, int rubyAmount, int productsPurchasedCount) { }

    public void UpgradeStartEvent(string lastComleteLevelID, int levelsCompletedCount, string itemId, int itemLevel, int segmentIndex) { }

    public void UpgradeCompleteEvent(string lastComleteLevelID, int levelsCompletedCount, string itemId, int itemLevel, int segmentIndex, string force) { }

    public void TutorialStepEvent(string stepId) { }

    public void BoosterSpentEvent(string lastSeenLevelID, string boosterId, string screenId, string contextId) { }

    public void BoosterAccrualEvent(string lastSeenLevelID, string boosterId, string screenId, string contextId, string accrualType) { }

    public void DailyRewardActivationEvent(int day, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID) { }

    public void DailyRewardPickEvent(int day, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID) { }

    public void AdWatchEvent(string place) { }

    public void IAPTransactionEvent(StoreProduct? product) { }

    public void CoinsAccrualEvent(int amount, string type) { }

    public void CoinsSpendEvent(int amount, string productType, string productId) { }

    public void GemsAccrualEvent(int amount, string type) { }

    public void GemsSpendEvent(int amount, string productType, string productId) { }

    public void CountCoinsTotalEvent(string lastSeenLevelID, int coinsTotal) { }

    public void CountGemsTotalEvent(string lastSeenLevelID, int gemsTotal) { }

    public void CountCoinsSpentTotalEvent(string lastSeenLevelID, int coinsTotal) { }

    public void CountGemsSpentTotalEvent(string lastSeenLevelID, int gemsTotal) { }

    public void BankWindowOpenedEvent(string lastComleteLevelID, int levelsCompletedCount, int productsPurchasedCount, int number, int gemsAmount) { }

    public void BankWindowClosedEvent(int number, string resolution) { }

    public void NotEnoughRubyOpenEvent(int levelsCompletedCount, int lastSeenLevelNumber, int gemsAmount, string place) { }

    public void NotEnoughRubyClosedEvent(string resolution) { }

    public void OfferActivationEvent(string name) { }

    public void OfferDeactivationEvent(string name, string reason, int cycle, int purchaseAmount) { }

    public void OfferWindowOpenEvent(string name, int number) { }

    public void OfferWindowCloseEvent(string name, int number) { }

    public void PurchaseFailEvent(string name, string reason) { }

    public void NarrativeStartEvent(string dialogueID) { }

    public void NarrativeCompleteEvent(string dialogueID, string speed) { }

    public void IntroWatchEvent(string success, string skipped) { }

    public void AchievementUnlockedEvent(string achievementID, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID) { }

    public void AchievementPickedEvent(string achievementID, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID) { }

    public void DailyTaskActivationEvent(int levelsCompletedCount, string taskID, int condition) { }

    public void DailyTaskDoneEvent(int levelsCompletedCount, string taskID, int condition) { }

    public void PolicySignedEvent() { }

    public void RemoteConfigEventStartedEvent(string balanceId, string evt) { }
}
