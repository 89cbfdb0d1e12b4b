using Amberlyn.Data.Balance;

namespace Amberlyn.Meta.Bank;

/// <summary>Gives the daily reward, and a gem for watching an advert.</summary>
public sealed partial class FormBankMediator
{
    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;

    private bool? _isAdReady;
    private int _secondsLeft;

    protected override void OnUpdate()
    {
        if (!View.DailyReward.IsRewardReady && View.DailyReward.Node.Active) FollowDailyReward();
        if (_ads is null || _isAdReady == _ads.IsReady) return;
        _isAdReady = _ads.IsReady;
        View.AdsButton.Part.Interactable = _ads.IsReady;
        View.AdsButton.Caption().Term = _ads.IsReady ? ScriptTerms.AD_WATCH : ScriptTerms.NOT_AVAILABLE;
    }

    private void InitializeRewards()
    {
        var card = View.DailyReward;
        card.Node.Active = _gameInstance.CurrentContext != ContextId.Game && _dailyRewardsDataProvider.DailyRewardsUnlocked;
        if (!card.Node.Active) return;
        // Ask this first: on a new day, it draws the booster and may begin the list of rewards again.
        var isReady = card.IsRewardReady = _dailyRewardsDataProvider.DailyRewardAvailable;
        var day = _dailyRewardsDataProvider.LastDailyRewardId;
        var reward = _dataService.WorldCommonData.DailyRewards.ElementAtOrDefault(day) ?? new DailyRewardData();
        var booster = _playerSaves.Data.Common.LastDailyRewardBoosterId;
        card.InitRewards(reward.Gems, reward.Coins, Boosters(Consts.Boosters.Macaron), Boosters(Consts.Boosters.SuperIron),
            Boosters(Consts.Boosters.ExtraCoins));
        if (isReady) card.SetActiveBG();
        else card.SetInactiveBG();
        card.SetVisibleGlow(isReady);
        card.SetDayNumberText($"{day + 1}");
        card.SetButtonInteractable(isReady);
        card.SetButtonText(ScriptLocalization.TAKE);
        _secondsLeft = -1;

        int Boosters(string id) => booster == id ? reward.Boosters : 0;
    }

    private void FollowDailyReward()
    {
        if (_dailyRewardsDataProvider.DailyRewardAvailable)
        {
            InitializeRewards();
            return;
        }
        var left = (int)_dailyRewardsDataProvider.GetRewardTimeleft;
        if (left == _secondsLeft) return;
        _secondsLeft = left;
        View.DailyReward.SetButtonText(DateTimeUtility.ToClock(left));
    }

    private void TakeDailyReward()
    {
        View.DailyReward.SetButtonInteractable(false);
        World.Sound.Play("gift");
        _dailyRewardsDataProvider.GiveDailyReward(ShowGift);
    }

    private void ShowGift(int coins, int gems, string booster, int boosters)
    {
        // Keep the ribbon with the number of the day visible: rising coins and boosters stop below it, rising gems above it.
        var centre = View.DailyReward.Node.WorldBox.Centre;
        if (gems > 0) ShowGain(centre + new Vector2(0, 2.9f), gems);
        ShowGain(centre + new Vector2(0, 1.2f), coins, RewardTypes.Coins, booster, boosters);
    }

    /// <summary>Shows the gems, coins or boosters that the player gets. They appear at a point of the screen and rise from there.</summary>
    private static void ShowGain(Vector2 from, int amount, RewardTypes type = RewardTypes.Gems, string? booster = null, int boosters = 0)
    {
        if (UIElementsBehaviour.GetInstance(FormNames.ElementsTopUI) is not { } layer || layer.Spawn<RewardFX>(from) is not { } effect) return;
        effect.Initialize(amount, booster, boosters, type);
        effect.Fly(layer, type == RewardTypes.Gems && amount > 0 ? Scenes.FindAll<UIGemsPanel>().FirstOrDefault()?.Pill.Icon.WorldPosition : null);
    }

    private void OnWatchRewardComplete(bool success)
    {
        _isAdReady = null;
        if (!success) return;
        _playerSaves.Data.Common.LastBankAdWatchedTimestamp = DateTimeUtility.GetUnixTimestamp();
        _commonDataProvider.GemsAccrual(1, AccrualType.WatchAds);
        _playerSaves.SaveCommon();
        World.Sound.Play("gem");
        ShowGain(View.AdsItem.WorldBox.Centre, 1);
    }
}
