using static Amberlyn.Services.AnalyticsParameterNames;
using Events = Amberlyn.Services.AnalyticsEventNames;
using Names = Amberlyn.Services.AnalyticsParameterNames;

namespace Amberlyn.Services;

/// <content>Methods that send one event each.</content>
public sealed partial class CustomAnalyticsService
{
    public void LevelStartEvent(string boosterEnabled, string lastSeenLevelID, int levelAttempt, int recommendationsAmount,
        string recommendationsNames) =>
        Send(Events.LevelStart, [new(LevelId, lastSeenLevelID), new(Attempt, levelAttempt), new(BoosterEnabled, boosterEnabled),
            new(RecommendationsAmount, recommendationsAmount), new(RecommendationsName, recommendationsNames)]);

    public void LevelCompleteEvent(string lastSeenLevelID, int levelAttempt, int coins, string secondChance, int combo3Count,
        int combo4Count, int combo5Count, string goalReached, int amount, int recommendationsAmount, string recommendationsNames) =>
        Send(Events.LevelComplete, [new(LevelId, lastSeenLevelID), new(Attempt, levelAttempt), new(Coins, coins),
            new(SecondChance, secondChance), new(Combo3Count, combo3Count), new(Combo4Count, combo4Count), new(Combo5Count, combo5Count),
            new(GoalReached, goalReached), new(Amount, amount), new(RecommendationsAmount, recommendationsAmount),
            new(RecommendationsName, recommendationsNames)], amount);

    public void LevelFailEvent(string lastSeenLevelID, string cause, int boostersSpentCount, int combo3Count, int combo4Count,
        int combo5Count, string goalReached, int amount, int recommendationsAmount, string recommendationsNames) =>
        Send(Events.LevelFail, [new(LevelId, lastSeenLevelID), new(Cause, cause), new(BoostersSpentCount, boostersSpentCount),
            new(Combo3Count, combo3Count), new(Combo4Count, combo4Count), new(Combo5Count, combo5Count), new(GoalReached, goalReached),
            new(Amount, amount), new(RecommendationsAmount, recommendationsAmount),
            new(RecommendationsName, recommendationsNames)], amount);

    public void LevelRestartEvent(string lastSeenLevelID, string boosterEnabled, string restartType) =>
        Send(Events.LevelRestart, [new(LevelId, lastSeenLevelID), new(BoosterEnabled, boosterEnabled), new(RestartType, restartType)]);

    public void NewYorkFinishedEvent(int levelsCompletedCount, int coinsAmount, int rubyAmount, int productsPurchasedCount) =>
        Send(Events.NewYorkFinished, [new(LevelsCompletedCount, levelsCompletedCount), new(CoinsAmount, coinsAmount),
            new(RubyAmount, rubyAmount), new(ProductsPurchasedCount, productsPurchasedCount)]);

    public void UpgradeStartEvent(string lastComleteLevelID, int levelsCompletedCount, string itemId, int itemLevel, int segmentIndex) =>
        Send(Events.UpgradeStart, [new(LevelId, lastComleteLevelID), new(LevelsCompletedCount, levelsCompletedCount), new(ItemId, itemId),
            new(ItemLevel, itemLevel), new(SegmentIndex, segmentIndex)]);

    public void UpgradeCompleteEvent(string lastComleteLevelID, int levelsCompletedCount, string itemId, int itemLevel, int segmentIndex,
        string force) =>
        Send(Events.UpgradeComplete, [new(LevelId, lastComleteLevelID), new(LevelsCompletedCount, levelsCompletedCount),
            new(ItemId, itemId), new(ItemLevel, itemLevel), new(SegmentIndex, segmentIndex), new(Force, force)]);

    public void TutorialStepEvent(string stepId) => Send(Events.TutorialStep, [new(StepId, stepId)]);

    public void BoosterSpentEvent(string lastSeenLevelID, string boosterId, string screenId, string contextId) =>
        Send(Events.BoosterSpent, [new(LevelId, lastSeenLevelID), new(BoosterId, boosterId), new(ScreenId, screenId),
            new(Names.ContextId, contextId)]);

    public void BoosterAccrualEvent(string lastSeenLevelID, string boosterId, string screenId, string contextId, string accrualType) =>
        Send(Events.BoosterAccrual, [new(LevelId, lastSeenLevelID), new(BoosterId, boosterId), new(ScreenId, screenId),
            new(Names.ContextId, contextId), new(Names.AccrualType, accrualType)]);

    public void DailyRewardActivationEvent(int day, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID) =>
        Send(Events.DailyRewardActivation, [new(Day, day), new(LevelNumber, lastSeenLevelNumber),
            new(LevelsCompletedCount, levelsCompletedCount), new(LevelId, lastComleteLevelID)]);

    public void DailyRewardPickEvent(int day, int lastSeenLevelNumber, int levelsCompletedCount, string lastComleteLevelID) =>
        Send(Events.DailyRewardPick, [new(Day, day), new(LevelNumber, lastSeenLevelNumber), new(LevelsCompletedCount, levelsCompletedCount),
            new(LevelId, lastComleteLevelID)]);

    public void AdWatchEvent(string place) => Send(Events.AdWatch, [new(Place, place)]);

    public void CoinsAccrualEvent(int amount, string type) =>
        Send(Events.CoinsAccrual, [new(Amount, amount), new(Names.AccrualType, type)]);

    public void CoinsSpendEvent(int amount, string productType, string productId) =>
        Send(Events.CoinsSpend, [new(Amount, amount), new(ProductType, productType), new(ProductId, productId)]);

    public void GemsAccrualEvent(int amount, string type) =>
        Send(Events.GemsAccrual, [new(Amount, amount), new(Names.AccrualType, type)]);

    public void GemsSpendEvent(int amount, string productType, string productId) =>
        Send(Events.GemsSpend, [new(Amount, amount), new(ProductType, productType), new(ProductId, productId)]);

    public void CountCoinsTotalEvent(string lastSeenLevelID, int coinsTotal) =>
        Send(Events.CountCoinsTotal, [new(LevelId, lastSeenLevelID), new(CoinsTotal, coinsTotal)], coinsTotal);

    public void CountGemsTotalEvent(string lastSeenLevelID, int gemsTotal) =>
        Send(Events.CountGemsTotal, [new(LevelId, lastSeenLevelID), new(GemsTotal, gemsTotal)], gemsTotal);

    public void CountCoinsSpentTotalEvent(string lastSeenLevelID, int coinsTotal) =>
        Send(Events.CountCoinsSpentTotal, [new(LevelId, lastSeenLevelID), new(CoinsSpentTotal, coinsTotal)], coinsTotal);

    public void CountGemsSpentTotalEvent(string lastSeenLevelID, int gemsTotal) =>
        Send(Events.CountGemsSpentTotal, [new(LevelId, lastSeenLevelID), new(GemsSpentTotal, gemsTotal)], gemsTotal);

    public void BankWindowOpenedEvent(string lastComleteLevelID, int levelsCompletedCount, int productsPurchasedCount, int number,
        int gemsAmount) =>
        Send(Events.BankWindowOpened, [new(LevelId, lastComleteLevelID), new(LevelsCompletedCount, levelsCompletedCount),
            new(ProductsPurchasedCount, productsPurchasedCount), new(Number, number), new(GemsAmount, gemsAmount)]);

    public void BankWindowClosedEvent(int number, string resolution) =>
        Send(Events.BankWindowClosed, [new(Number, number), new(Resolution, resolution)]);

    public void NotEnoughRubyOpenEvent(int levelsCompletedCount, int lastSeenLevelNumber, int gemsAmount, string place) =>
        Send(Events.NotenoughRubyOpen, [new(LevelsCompletedCount, levelsCompletedCount), new(LevelNumber, lastSeenLevelNumber),
            new(GemsAmount, gemsAmount), new(Place, place)]);

    public void NotEnoughRubyClosedEvent(string resolution) => Send(Events.NotenoughRubyClosed, [new(Resolution, resolution)]);

    public void OfferActivationEvent(string name) => Send(Events.OfferActivation, [new(Name, name)]);

    public void OfferDeactivationEvent(string name, string reason, int cycle, int purchaseAmount) =>
        Send(Events.OfferDeactivation, [new(Name, name), new(Reason, reason), new(Cycle, cycle), new(PurchaseAmount, purchaseAmount)]);

    public void OfferWindowOpenEvent(string name, int number) => Send(Events.OfferWindowOpen, [new(Name, name), new(Number, number)]);

    public void OfferWindowCloseEvent(string name, int number) => Send(Events.OfferWindowClose, [new(Name, name), new(Number, number)]);

    public void PurchaseFailEvent(string name, string reason) => Send(Events.PurchaseFail, [new(Name, name), new(Reason, reason)]);

    public void NarrativeStartEvent(string dialogueID) => Send(Events.NarrativeStart, [new(DialogueId, dialogueID)]);

    public void NarrativeCompleteEvent(string dialogueID, string speed) =>
        Send(Events.NarrativeComplete, [new(DialogueId, dialogueID), new(Speed, speed)]);

    public void IntroWatchEvent(string success, string skipped) => Send(Events.IntroWatch, [new(Success, success), new(Skipped, skipped)]);

    public void AchievementUnlockedEvent(string achievementID, int lastSeenLevelNumber, int levelsCompletedCount,
        string lastComleteLevelID) =>
        Send(Events.AchievementUnlocked, [new(AchievementId, achievementID), new(LevelNumber, lastSeenLevelNumber),
            new(LevelsCompletedCount, levelsCompletedCount), new(LevelId, lastComleteLevelID)]);

    public void AchievementPickedEvent(string achievementID, int lastSeenLevelNumber, int levelsCompletedCount,
        string lastComleteLevelID) =>
        Send(Events.AchievementPicked, [new(AchievementId, achievementID), new(LevelNumber, lastSeenLevelNumber),
            new(LevelsCompletedCount, levelsCompletedCount), new(LevelId, lastComleteLevelID)]);

    public void DailyTaskActivationEvent(int levelsCompletedCount, string taskID, int condition) =>
        Send(Events.DailyTaskActivation, [new(LevelsCompletedCount, levelsCompletedCount), new(TaskId, taskID), new(Condition, condition)]);

    public void DailyTaskDoneEvent(int levelsCompletedCount, string taskID, int condition) =>
        Send(Events.DailyTaskDone, [new(LevelsCompletedCount, levelsCompletedCount), new(TaskId, taskID), new(Condition, condition)]);

    public void PolicySignedEvent() => Send(Events.PolicySigned, []);

    public void RemoteConfigEventStartedEvent(string balanceId, string evt) =>
        Send(Events.RemoteConfigEventStarted, [new(Event, evt), new(BalanceId, balanceId)]);
}
