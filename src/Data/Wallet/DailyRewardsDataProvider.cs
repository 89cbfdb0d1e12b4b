using Amberlyn.Data.Balance;
using Amberlyn.Data.Progress;
using Amberlyn.Data.Saves;

namespace Amberlyn.Data.Wallet;

/// <summary>Chooses the reward of each local day from a list, which begins again after a missed day. At its end, its last reward repeats.</summary>
[RegisterSingleton(typeof(IDailyRewardsDataProvider))]
public sealed class DailyRewardsDataProvider : IDailyRewardsDataProvider
{
    // Level and tier of the first shop that must be completed before the first reward, both counted from 0.
    private const int UnlockingLevel = 6, UnlockingTier = 1;

    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IBoostersProvider _boostersProvider = null!;
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    private DailyRewardData? _dailyReward;
    private bool _dailyRewardReceived;
    private bool _rewardActivationReported;
    private DateTime _dateTime;

    public event Action? RewardUpdated;

    public bool DailyRewardAvailable => DailyReward is not null;

    public int LastDailyRewardId => Math.Min(Save.LastDailyRewardId, Rewards.Count - 1);

    /// <summary>Whether the player gets daily rewards. They remain unlocked when the player returns to a level of the first shop.</summary>
    public bool DailyRewardsUnlocked =>
        _gameInstance.CurrentSegment > 0 || _gameInstance.CurrentCity != Consts.Map.Cities.City_1 ||
        _mapDataProvider.IsSegmentPresented(_gameInstance.CurrentCity, 1) ||
        _mapDataProvider.IsLevelTierCompleted(_gameInstance.CurrentCity, 0, UnlockingLevel, UnlockingTier);

    public double GetRewardTimeleft =>
        DailyReward is not null ? 0 : Math.Round(Math.Max(0, (LastDay - World.Clock.Local.DateTime).TotalSeconds + Consts.Common.SecondsInADay));

    private static CommonData Save => _playerSaves.Data.Common;

    private static IReadOnlyList<DailyRewardData> Rewards => _dataService.WorldCommonData.DailyRewards;

    /// <summary>Local day on which the last reward was taken.</summary>
    private static DateTime LastDay => World.Clock.ToLocal(DateTimeUtility.FromUnixTimestamp(Save.LastDailyRewardTimestamp)).Date;

    /// <summary>Today's reward; null if it was taken or if rewards are locked. The first access draws its booster if none was announced.</summary>
    private DailyRewardData? DailyReward
    {
        get
        {
            if (!DailyRewardsUnlocked || _dailyRewardReceived) return null;
            if (_dailyReward is not null) return _dailyReward;
            var now = World.Clock.Local.DateTime;
            if (LastDay == now.Date) return null;
            if ((now - LastDay).TotalDays > 2) Save.LastDailyRewardId = 0;
            _dailyReward = Rewards[LastDailyRewardId];
            // Keep the booster that the bank has announced since the last reward was taken.
            var boosters = _boostersProvider.GetUnlockedBoosterIds();
            if (_dailyReward.Boosters < 1 || !boosters.Contains(Save.LastDailyRewardBoosterId ?? "")) DrawBooster(_dailyReward, boosters);
            _playerSaves.SaveCommon();
            return _dailyReward;
        }
    }

    /// <summary>Number of today's reward in the list, counted from 1; also 1 if there is no reward.</summary>
    private int RewardDay => DailyReward is null ? 1 : LastDailyRewardId + 1;

    public void Awake() => _dateTime = World.Clock.Local.DateTime;

    public void ForceDailyReward() { }

    public void GiveDailyReward(DailyRewardFeedback? showFeedback = null)
    {
        if (DailyReward is not { } reward) return;
        var boosters = _boostersProvider.GetUnlockedBoosterIds();
        var booster = Save.LastDailyRewardBoosterId ?? "";
        if (boosters.Count > 0 && _boostersProvider.BoostersData.Boosters.ContainsKey(booster))
        {
            _boostersProvider.AddAvailableBooster(booster, reward.Boosters);
            MessageRouter.Publish(new BoosterAccrualMessage(booster, BoosterScreenId.ShopScreen, AccrualType.DailyReward));
        }
        if (reward.Gems > 0) _commonDataProvider.GemsAccrual(reward.Gems, AccrualType.DailyReward);
        if (reward.Coins > 0) _commonDataProvider.CoinsAccrual(_gameInstance.CurrentCity, reward.Coins, AccrualType.DailyReward);
        showFeedback?.Invoke(reward.Coins, reward.Gems, booster, reward.Boosters);
        MessageRouter.Publish(new DailyRewardPickMessage(RewardDay));

        _dailyReward = null;
        _dailyRewardReceived = true;
        Save.LastDailyRewardTimestamp = DateTimeUtility.GetUnixTimestamp();
        Save.LastDailyRewardId = Math.Min(LastDailyRewardId + 1, Rewards.Count - 1);
        Save.LastReportedDailyRewardId = 0;
        DrawBooster(reward, boosters);
        _playerSaves.SaveCommon();
        RewardUpdated?.Invoke();
    }

    public void ReportRewardsActivation()
    {
        if (_rewardActivationReported) return;
        _rewardActivationReported = true;
        var day = RewardDay;
        if (Save.LastReportedDailyRewardId == day) return;
        MessageRouter.Publish(new DailyRewardActivationMessage(day));
        Save.LastReportedDailyRewardId = day;
        _playerSaves.SaveCommon();
    }

    public void Update()
    {
        var now = World.Clock.Local.DateTime;
        if (_dateTime.Date != now.Date)
        {
            _dailyReward = null;
            _dailyRewardReceived = false;
            RewardUpdated?.Invoke();
        }
        _dateTime = now;
    }

    private static void DrawBooster(DailyRewardData reward, List<string> unlocked) =>
        Save.LastDailyRewardBoosterId = reward.Boosters < 1 || unlocked.Count == 0 ? "" : World.Chance.Pick(unlocked);
}
