using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Ui;

/// <summary>Shows the result of a won level in one sequence: the progress, the stars, the rewards, and at last the buttons.</summary>
public sealed partial class FormGameOverWin : BackForm
{
    private IReadOnlyList<RewardData> _rewardsData = [], _overcompleteRewardsData = [];
    private int _comboCoins, _targetProgress, _overcompleteTargetProgress, _currentProgress;

    public event Action? ExitClicked;

    public event Action? AdsButtonClickEvent;

    /// <summary>Coins that the level has brought, including its rewards; only shown if <see cref="ShowCoins"/> is true.</summary>
    public int Coins { get; set; }

    public bool ShowCoins { get; set; }

    public bool HasExtraCoins { get; set; }

    /// <summary>
    /// Gems that the player gets again for watching an advert: all that the window shows. 0 if the level's own reward contains none.
    /// </summary>
    public int RewardGems { get; private set; }

    public void Init(IReadOnlyList<RewardData> rewardsData, IReadOnlyList<RewardData> overcompleteRewardsData, int comboCoins,
        int targetProgress, int overcompleteTargetProgress, int currentProgress)
    {
        (_rewardsData, _overcompleteRewardsData, _comboCoins) = (rewardsData, overcompleteRewardsData, comboCoins);
        (_targetProgress, _overcompleteTargetProgress, _currentProgress) = (targetProgress, overcompleteTargetProgress, currentProgress);
        RewardGems = GemsIn(rewardsData);
        if (RewardGems > 0 && IsOvercomplete) RewardGems += GemsIn(overcompleteRewardsData);
        Clear();
        ChangeAvatar(0);
    }

    public void InitTarget(LevelTargetData target)
    {
        LevelTarget.Init(target);
        LevelTargetProgressText.Text = Label.Grouped(0, target.Count);
        LevelTarget.IsGoodIconChecked = true;
    }

    public void InitLoseContidions(LevelLoseConditionData condition)
    {
        LevelLoseCondition.Node.Active = true;
        LevelLoseCondition.Init(condition.Type);
        LevelLoseCondition.IsGoodIconChecked = true;
    }

    public void ExitClickedExecute() => ExitClicked?.Invoke();

    public void OnClickAdsButton() => AdsButtonClickEvent?.Invoke();

    private bool IsOvercomplete => _overcompleteTargetProgress >= 1 && _currentProgress >= _overcompleteTargetProgress;

    private static int GemsIn(IReadOnlyList<RewardData> rewards) => rewards.FirstOrDefault(reward => reward.Type == RewardTypes.Gems)?.Value ?? 0;

    /// <summary>Removes everything that the window has shown for an earlier level.</summary>
    private void Clear()
    {
        _stage.Active = false;
        _placeholders.DestroyChildren();
        _rewards.DestroyChildren();
        _flights.DestroyChildren();
        RewardEntityContainer.DestroyChildren();
        RewardsPlaceholders.Clear();
        RewardsViews.Clear();
        LevelTargetProgressBar.Value = LevelTargetProgressBar.Min;
        LevelTargetOvercompleteProgressBar.Value = LevelTargetOvercompleteProgressBar.Min;
        CompleteStar.Hide();
        OvercompleteStar.Hide();
        RewardEntityPanel.Active = AdsButton.Node.Active = LevelLoseCondition.Node.Active = _ribbons.Active = false;
        _buttonsPanel.Node.Active = false;
        _stage.Active = true;
    }
}
