namespace Amberlyn.Meta.Rewards;

/// <summary>Shows the gems that the player gets for updating the game. AppUpgradeRewardsState pays them.</summary>
public sealed class FormAppUpgradeRewards : RewardForm
{
    protected override void OnClose() => MessageRouter.Publish(new BackMessage());

    [Template(UIManager.Folder + FormNames.AppUpgradeRewards)]
    private static Node Create()
    {
        var form = new FormAppUpgradeRewards { ShowFader = true };
        return form.Arrange(ScriptTerms.CAPTIONS.UPDATE_THANKS,
            Text(ScriptTerms.CAPTIONS.UPDATE_THANKS_TEXT, Styles.Light, wrap: 900).At(0.5f, 0.5f, 0, -170),
            GreenButton(ScriptTerms.TAKE, 400, 116).Clicked(form.Close).At(0.5f, 0.5f, 0, 280))
                .AsForm(form, "ui_popup", new FormAppUpgradeRewardsMediator());
    }
}

public sealed class FormAppUpgradeRewardsMediator : FormMediator<FormAppUpgradeRewards>
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    protected override void OnFormOpen() =>
        View.SetCells(RewardCells.Create(new Data.Balance.RewardData { Type = RewardTypes.Gems, Value = _gameInstance.AppUpgradeRewards }));

    [Sample(FormNames.AppUpgradeRewards)]
    internal static void ShowSample()
    {
        _gameInstance.AppUpgradeRewards = 25;
        UIManager.CreateForm(FormNames.AppUpgradeRewards, FormLayerNames.TopMost)!.Open();
    }
}

/// <summary>Shows the gems earned by watching an advert. Opened with their number. Nothing uses it yet.</summary>
public sealed class FormAdRewards : RewardForm
{
    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        base.OnOpen(args);
        if (args is [int gems, ..]) SetCells(RewardCells.Create(new Data.Balance.RewardData { Type = RewardTypes.Gems, Value = gems }));
    }

    protected override void OnClose() => MessageRouter.Publish(new BackMessage());

    [Template(UIManager.Folder + FormNames.AdRewards)]
    private static Node Create()
    {
        var form = new FormAdRewards { ShowFader = true };
        return form.Arrange(ScriptTerms.REWARD, GreenButton(ScriptTerms.TAKE, 400, 116).Clicked(form.Close).At(0.5f, 0.5f, 0, 280))
            .AsForm(form, "ui_popup");
    }
}
