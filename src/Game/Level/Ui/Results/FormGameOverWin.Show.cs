using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Ui;

/// <content>Plays the animations of the window for a won level, in order. Switching off their node, _stage, stops them all.</content>
public sealed partial class FormGameOverWin
{
    private const float ProgressChangeDuration = 1.5f, FlyRewardDuration = 0.5f, Pause = 0.5f;

    private static readonly string[] Moods = ["Affair_1", "Joy_2", "Joy_3"];

    public void StartAnimatingProgress() => _stage.Run(async () =>
    {
        var coins = ShowCoins ? CreateOrGetRewardView(new RewardData { Type = RewardTypes.Coins }) : null;
        if (coins is not null) CountUp(coins, Coins, ProgressChangeDuration + FlyRewardDuration);
        await Wait.Seconds(0.6f);
        await Fill(LevelTargetProgressBar, 0, _targetProgress, _targetProgress, coins);
        await Wait.RealSeconds(Pause);
        CompleteStar.Show(true);
        ChangeAvatar(1);
        _stage.Run(ShowRewards);
        if (_overcompleteTargetProgress >= 1)
        {
            await Wait.Seconds(0.6f);
            await Fill(LevelTargetOvercompleteProgressBar, _targetProgress, _currentProgress, _overcompleteTargetProgress, null);
            await Wait.RealSeconds(Pause);
            if (IsOvercomplete)
            {
                OvercompleteStar.Show(true);
                ChangeAvatar(2);
                _stage.Run(ShowOvercompleteRewards);
            }
        }
        SetButtonsVisible();
    });

    public void ShowAdBonus()
    {
        AdsButton.Node.Active = false;
        RewardsViews.GetValueOrDefault(RewardTypes.Gems)?.ShowAdBonus(RewardGems);
    }

    private void ChangeAvatar(int index)
    {
        _heroine.Play(Moods[index]);
        _ribbons.Active = index == 2;
    }

    /// <summary>Fills a progress bar. For each tenth of it, a coin flies to the card <paramref name="coins"/>, unless that is null.</summary>
    private async Task Fill(Slider bar, int from, int to, int max, UILevelRewardItem? coins)
    {
        (bar.Min, bar.Max, bar.Value) = (from, max, from);
        var (shown, tenth) = (from, 0);
        await bar.Node.Animate(() => bar.Value, value =>
        {
            bar.Value = value;
            if ((int)value != shown) LevelTargetProgressText.Text = Label.Grouped(shown = (int)value, max);
            if ((int)(bar.Share * 10) <= tenth) return;
            // This sound has several recordings, each higher in pitch than the one before: 1 plays the first, null the next.
            int? take = ++tenth == 1 ? 1 : null;
            if (coins is null)
            {
                World.Sound.Play(Consts.Sounds.Count, take);
                return;
            }
            Fly(RewardTypes.Coins, LevelTarget.Node, coins.Node, () =>
            {
                World.Sound.Play("coin", take);
                coins.Icon.Node.Scale = Vector2.One;
                coins.Icon.Node.PunchScale(new Vector2(0.3f), 0.1f);
            });
        }, Math.Min(to, max), ProgressChangeDuration).Ease(Eases.Linear).WhenDone();
        LevelTargetProgressText.Text = Label.Grouped(to, max);
    }

    private async Task ShowRewards()
    {
        var entities = 0;
        foreach (var reward in _rewardsData.Where(reward => reward.IsShow))
        {
            switch (reward.Type)
            {
                case RewardTypes.Production:
                    ShowEntity(reward.ItemId, entities++);
                    continue;
                case RewardTypes.Coins when !ShowCoins: continue;
                case RewardTypes.Coins: break;
                default: Send(reward, CompleteStar.Node); break;
            }
            await Wait.RealSeconds(Pause);
        }
        if (!ShowCoins) return;
        var coins = RewardsViews[RewardTypes.Coins];
        if (_comboCoins > 0) coins.ShowComboCoins(_comboCoins);
        if (HasExtraCoins) coins.ShowExtraCoinsView();
    }

    private async Task ShowOvercompleteRewards()
    {
        foreach (var reward in _overcompleteRewardsData)
        {
            if (!reward.IsShow || !(reward.Type == RewardTypes.Gems || reward.Type == RewardTypes.Coins && ShowCoins)) continue;
            Send(reward, OvercompleteStar.Node);
            await Wait.RealSeconds(Pause);
        }
    }

    /// <summary>Lets a reward fly to its card in the row, where its amount is added.</summary>
    private void Send(RewardData reward, Node from)
    {
        var place = CreateOrGetRewardPlaceholder(reward.Type);
        Fly(reward.Type, from, place, () =>
        {
            World.Sound.Play("coin");
            if (RewardsViews.TryGetValue(reward.Type, out var view)) CountUp(view, reward.Value, 1);
            else CreateOrGetRewardView(reward);
        }, reward.ItemId);
    }

    private static void CountUp(UILevelRewardItem item, int by, float seconds)
    {
        Tweens.Complete(item);
        item.Node.Animate(() => item.Count, value => item.Count = (int)value, item.Count + by, seconds).Ease(Eases.Linear).Key(item);
    }

    private void Fly(RewardTypes type, Node from, Node to, Action arrived, string itemId = "")
    {
        var icon = RewardIcon(84, type, itemId);
        _flights.Add(icon);
        icon.WorldPosition = from.WorldPosition;
        icon.Scale = Vector2.Zero;
        icon.Sequence().Append(icon.ScaleTo(1, 0.1f)).Append(icon.WorldMoveTo(to.WorldPosition, FlyRewardDuration))
            .Insert(FlyRewardDuration - 0.2f, icon.ScaleTo(0, 0.3f)).OnComplete(() =>
            {
                icon.Destroy();
                arrived();
            });
    }

    private void SetButtonsVisible()
    {
        _buttonsPanel.Node.Active = true;
        _buttonsPanel.Alpha = 0;
        _buttonsPanel.FadeTo(1, 0.5f);
        AdsBubble.Scale = Vector2.Zero;
        AdsBubble.ScaleTo(1, 0.5f).Ease(Eases.BackOut).Delay(0.5f);
    }
}
