namespace Amberlyn.Services;

/// <summary>Reports the player's actions to the analytics networks. Each method except <see cref="Init"/> sends one event.</summary>
public interface IAnalytics : IService
{
    void Init();

    void LevelStartEvent(string boosterEnabled, string lastSeenLevelID, int levelAttempt, int recommendationsAmount, string recommendationsNames);

    void LevelCompleteEvent(string lastSeenLevelID, int levelAttempt, int coins, string secondChance, int combo3Count, int combo4Count,
        int combo5Count, string goalReached, int amount, int recommendationsAmount, string recommendationsNames);

    void LevelFailEvent(string lastSeenLevelID, string cause, int boostersSpentCount, int combo3Count, int combo4Count, int combo5Count,
        string goalReached, int amount, int recommendationsAmount, string recommendationsNames);

    void LevelRestartEvent(string lastSeenLevelID, string boosterEnabled, string restartType);

    void NewYorkFinishedEvent(int levelsCompletedCount, int coinsAmount, int rubyAmount, int productsPurchasedCount);

    void UpgradeStartEvent(string lastComleteLevelID, int levelsCompletedCount, string itemId, int itemLevel, int segmentIndex);

    void UpgradeCompleteEvent(string lastComleteLevelID, int levelsCompletedCount, string itemId, int itemLevel, int segmentIndex, string force);

    void TutorialStepEvent(string stepId);

    void BoosterSpentEvent(string lastSeenLevelID, string boosterId, string screenId, string contextId);

    void BoosterAccrualEvent(string lastSeenLevelID, string boosterId, string screenId, string contextId, string accrualType);

    void DailyRewardActivationEvent(int day, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID);

    void DailyRewardPickEvent(int day, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID);

    void AdWatchEvent(string place);

    void IAPTransactionEvent(StoreProduct? product);

    void CoinsAccrualEvent(int amount, string type);

    void CoinsSpendEvent(int amount, string productType, string productId);

    void GemsAccrualEvent(int amount, string type);

    void GemsSpendEvent(int amount, string productType, string productId);

    void CountCoinsTotalEvent(string lastSeenLevelID, int coinsTotal);

    void CountGemsTotalEvent(string lastSeenLevelID, int gemsTotal);

    void CountCoinsSpentTotalEvent(string lastSeenLevelID, int coinsTotal);

    void CountGemsSpentTotalEvent(string lastSeenLevelID, int gemsTotal);

    void BankWindowOpenedEvent(string lastComleteLevelID, int levelsCompletedCount, int productsPurchasedCount, int number, int gemsAmount);

    void BankWindowClosedEvent(int number, string resolution);

    void NotEnoughRubyOpenEvent(int levelsCompletedCount, int lastSeenLevelNumber, int gemsAmount, string place);

    void NotEnoughRubyClosedEvent(string resolution);

    void OfferActivationEvent(string name);

    void OfferDeactivationEvent(string name, string reason, int cycle, int purchaseAmount);

    void OfferWindowOpenEvent(string name, int number);

    void OfferWindowCloseEvent(string name, int number);

    void PurchaseFailEvent(string name, string reason);

    void NarrativeStartEvent(string dialogueID);

    void NarrativeCompleteEvent(string dialogueID, string speed);

    void IntroWatchEvent(string success, string skipped);

    void AchievementUnlockedEvent(string achievementID, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID);

    void AchievementPickedEvent(string achievementID, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID);

    void DailyTaskActivationEvent(int levelsCompletedCount, string taskID, int condition);

    void DailyTaskDoneEvent(int levelsCompletedCount, string taskID, int condition);

    void PolicySignedEvent();

    void RemoteConfigEventStartedEvent(string balanceId, string evt);
}
