using Amberlyn.Data.Balance;
using Amberlyn.Data.Saves;

namespace Amberlyn.Data;

/// <summary>What the player owns and has counted up, in all cities. Every change is saved at once.</summary>
public interface ICommonDataProvider : IService
{
    /// <summary>The coins of the city that was paid or charged.</summary>
    event Action<int>? CoinsChanged;

    event Action<int>? GemsChanged;

    event Action<int>? LivesChanged;

    event Action<bool>? InfiniteLivesChanged;

    /// <summary>Seconds until the next life.</summary>
    event Action<int>? LifeNextRestoringTimeChanged;

    /// <summary>Seconds of endless lives left.</summary>
    event Action<int>? InfiniteLivesTimeChanged;

    event Action? DailyTaskActivated;

    /// <summary>Seconds left for the daily task.</summary>
    event Action<int>? DailyTaskTimeChanged;

    /// <summary>Called when the common save has been read.</summary>
    void OnDataLoad();

    /// <summary>Called in every frame of the map and of a level: lives, timers, the daily task.</summary>
    void Update();

    // Wallet

    /// <summary>Of the current city.</summary>
    int Coins { get; }

    int CoinsSpent { get; }

    int Gems { get; }

    int GemsSpent { get; }

    /// <summary>No city: the current one.</summary>
    void CoinsAccrual(string? cityId, int value, AccrualType type);

    /// <summary>Never refuses: whoever sells looks at the balance first.</summary>
    void CoinsSpend(string cityId, int value, string productType, string productId);

    void GemsAccrual(int value, AccrualType type);

    void GemsSpend(int value, string productType, string productId);

    // Lives

    int Lives { get; set; }

    /// <summary>Setting it fills the lives.</summary>
    bool IsFullLives { get; set; }

    bool IsInfiniteLives { get; }

    int LifeNextRestoringTime { get; }

    int FullLivesRestoringTime { get; }

    int InfiniteLifesTime { get; }

    void AddInfiniteLifes(int minutes);

    /// <summary>For the price in gems when no life is left; opens the bank otherwise.</summary>
    void BuyLives(BuyLivesMessage msg);

    // Daily task

    /// <summary>None when no task runs.</summary>
    DailyTaskProgressionData? GetActiveDailyTask { get; }

    int ActiveDailyTaskTime { get; }

    bool IsAllDailyTaskCompleted { get; }

    /// <summary>Looks for a task that the player can do; answers with a <c>DailyTaskActivationMessage</c>.</summary>
    Task TryFindDailyTask(int taskLevel);

    void ApplyDailyTask(DailyTaskProgressionData? taskData);

    void ClearActiveTask();

    /// <summary>Counts what a level has brought.</summary>
    void ApplyDailyTaskProgress(IReadOnlyList<DailyTaskProgress> progress, bool autoSave);

    void TakeRewardsForActiveDailyTask(string cityId, DailyTaskProgressionData? task);

    // Payouts

    /// <summary>What the player is still owed; none: nothing.</summary>
    IReadOnlyList<IAPPayoutData>? PayoutsDebt { get; set; }

    /// <summary>False when a payout of the list is unknown; those after it are not paid.</summary>
    bool ApplyPayouts(string cityId, IReadOnlyList<IAPPayoutData> payouts, AccrualType accrualType, BoosterScreenId screenId);

    void PayDebts(string cityId);

    // Adverts and last chances

    bool CanShowLevelWinAd { get; }

    void UpdateLevelWinAdTimer();

    /// <summary>Whether the advert may be shown now; the interval is in seconds, the minutes are those that it skips.</summary>
    bool GetDeliveryAdInfo(out TimeSpan timer, out int interval, out int minutes);

    void UpdateDeliveryAdTimer();

    bool IsFreeLastChanceAvailable(string boosterId);

    void SetFreeLastChanceUsed(string boosterId);

    // Counters

    int BankWindowOpensByPlayerCount { get; set; }

    int BankWindowClosesByPlayerCount { get; set; }

    int IAPsBoughtCount { get; set; }

    double PlayingEveryDaySince { get; set; }

    double LastVisit { get; set; }

    int LevelsWonInARow { get; set; }

    int LevelsSinceItemThrown { get; set; }

    int LevelsSinceItemBroken { get; set; }

    int LevelsSinceClientLost { get; set; }

    /// <summary>The time of every won level.</summary>
    List<double> LevelsWon { get; set; }

    IReadOnlyList<string> CompletedNarratives { get; }

    /// <summary>False when it was complete already.</summary>
    bool AddCompleteNarrative(string narrativeId);
}

/// <summary>A result that may count for the daily task: a number, or how often each order was served.</summary>
public sealed record DailyTaskProgress(
    DailyTaskTargetType Type, string CityId, int SegmentIndex, int Count = 0, IReadOnlyDictionary<string, int>? Orders = null);
