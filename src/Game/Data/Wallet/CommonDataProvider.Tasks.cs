using Amberlyn.Data.Balance;
using Amberlyn.Data.Saves;

namespace Amberlyn.Data;

/// <summary>Daily tasks, adverts, counters and payouts.</summary>
public sealed partial class CommonDataProvider
{
    public event Action? DailyTaskActivated { add { } remove { } }

    public event Action<int>? DailyTaskTimeChanged { add { } remove { } }

    public DailyTaskProgressionData? GetActiveDailyTask => throw new NotImplementedException();

    public int ActiveDailyTaskTime => throw new NotImplementedException();

    public bool IsAllDailyTaskCompleted => throw new NotImplementedException();

    public IReadOnlyList<IAPPayoutData>? PayoutsDebt { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool CanShowLevelWinAd => throw new NotImplementedException();

    public int BankWindowOpensByPlayerCount { get; set; }

    public int BankWindowClosesByPlayerCount { get; set; }

    public int IAPsBoughtCount { get; set; }

    public double PlayingEveryDaySince
    {
        get => SavesCommonData.PlayingEveryDayScince;
        set
        {
            SavesCommonData.PlayingEveryDayScince = value;
            _playerSaves.SaveCommon();
        }
    }

    public double LastVisit
    {
        get => SavesCommonData.LastVisit;
        set
        {
            SavesCommonData.LastVisit = value;
            _playerSaves.SaveCommon();
        }
    }

    public int LevelsWonInARow { get; set; }

    public int LevelsSinceItemThrown { get; set; }

    public int LevelsSinceItemBroken { get; set; }

    public int LevelsSinceClientLost { get; set; }

    public List<double> LevelsWon { get; set; } = [];

    public IReadOnlyList<string> CompletedNarratives => throw new NotImplementedException();

    public Task TryFindDailyTask(int taskLevel) => throw new NotImplementedException();

    public void ApplyDailyTask(DailyTaskProgressionData? taskData) => throw new NotImplementedException();

    public void ClearActiveTask() => throw new NotImplementedException();

    public void ApplyDailyTaskProgress(IReadOnlyList<DailyTaskProgress> progress, bool autoSave) => throw new NotImplementedException();

    public void TakeRewardsForActiveDailyTask(string cityId, DailyTaskProgressionData? task) => throw new NotImplementedException();

    public bool ApplyPayouts(string cityId, IReadOnlyList<IAPPayoutData> payouts, AccrualType accrualType, BoosterScreenId screenId) => throw new NotImplementedException();

    public void PayDebts(string cityId) => throw new NotImplementedException();

    public void UpdateLevelWinAdTimer() => throw new NotImplementedException();

    public bool GetDeliveryAdInfo(out TimeSpan timer, out int interval, out int minutes) => throw new NotImplementedException();

    public void UpdateDeliveryAdTimer() => throw new NotImplementedException();

    public bool IsFreeLastChanceAvailable(string boosterId) => throw new NotImplementedException();

    public void SetFreeLastChanceUsed(string boosterId) => throw new NotImplementedException();

    public bool AddCompleteNarrative(string narrativeId) => throw new NotImplementedException();

    public void Destroy()
    {
        var now = DateTimeUtility.GetUnixTimestamp();
        if (now > LastVisit) LastVisit = now;
    }

    private void HandleTime()
    {
        var now = DateTimeUtility.GetUnixTimestamp();
        if (now - LastVisit > Consts.Common.SecondsInADay) PlayingEveryDaySince = now;
        if (now > LastVisit) LastVisit = now;
    }

    private static void UpdateDailyTask(double now) { }
}
