using Amberlyn.Data.Balance;

namespace Amberlyn.Meta.Rewards;

/// <summary>
/// Shows the rewards of the level that the player has just won. The window closes by itself after a moment, and the rewards fly to their counters.
/// </summary>
public sealed class FormCompletedLevelRewards : RewardForm
{
    public float ShowWindowDuration => 1.5f;

    public float DropStayDuration => 1;

    [Template(UIManager.Folder + FormNames.CompletedLevelRewards)]
    private static Node Create()
    {
        var form = new FormCompletedLevelRewards { ShowFader = true };
        return form.Arrange(ScriptTerms.REWARD).AsForm(form, "ui_popup", new FormCompletedLevelRewardsMediator());
    }
}

public sealed class FormCompletedLevelRewardsMediator : FormMediator<FormCompletedLevelRewards>
{
    private const int MaxDrops = 5;

    [StaticInject] private static IGameInstance _gameInstance = null!;

    private List<RewardData> _rewards = [];
    private Tween? _end;
    private bool _closesByItself;

    protected override void OnFormOpen()
    {
        _rewards = _gameInstance.CurrentCompletelLevelReward.FindAll(static reward => reward.Value > 0);
        _gameInstance.CurrentCompletelLevelReward = [];
        View.SetCells([.. _rewards.Select(RewardCells.Create)]);
        _closesByItself = false;
        _end = View.Node.After(View.ShowWindowDuration, () =>
        {
            _closesByItself = true;
            View.Close();
        }, real: true);
    }

    protected override void OnFormClose() => _end?.Kill();

    protected override void OnFormClosed()
    {
        foreach (var reward in _rewards.Where(static reward => reward.IsShow)) Drop(reward);
        _rewards = [];
        if (_closesByItself) View.Node.After(View.DropStayDuration, static () => MessageRouter.Publish(new BackMessage()), real: true);
    }

    /// <summary>Splits an amount into at most five pieces, each of which flies on its own. The last piece includes the remainder.</summary>
    public static IEnumerable<int> Split(int value) => value <= MaxDrops
        ? Enumerable.Repeat(1, value)
        : Enumerable.Range(1, MaxDrops).Select(piece => value / MaxDrops + (piece == MaxDrops ? value % MaxDrops : 0));

    private void Drop(RewardData reward)
    {
        if ((UIElementsBehaviour.GetInstance(FormNames.ElementsMiddleUI)
            ?? UIElementsBehaviour.GetInstance(FormNames.ElementsTopUI)) is not { } layer) return;
        foreach (var count in Split(reward.Value))
        {
            if (layer.Spawn<UIDropItem>(Vector2.Zero) is not { } drop) return;
            (drop.Interactable, drop.Lifetime) = (false, View.DropStayDuration);
            drop.SetIcon(reward.Type, reward.ItemId);
            drop.SetCount(count);
            drop.Drop();
        }
    }

    [Sample(FormNames.CompletedLevelRewards)]
    internal static void ShowSample()
    {
        _gameInstance.CurrentCompletelLevelReward =
        [
            new() { Type = RewardTypes.Coins, Value = 316, IsShow = true }, new() { Type = RewardTypes.Gems, Value = 2, IsShow = true },
            new() { Type = RewardTypes.Pass, Value = 1 },
        ];
        UIManager.CreateForm(FormNames.CompletedLevelRewards, FormLayerNames.TopMost)!.Open();
    }
}
