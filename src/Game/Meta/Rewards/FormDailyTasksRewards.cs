using static Amberlyn.Data.Saves.DailyTaskProgressionData;

namespace Amberlyn.Meta.Rewards;

/// <summary>Shows the reward of a finished daily task. Any press closes the window.</summary>
public sealed class FormDailyTasksRewards : RewardForm
{
    private const float HintDelay = 2;

    private readonly Ui<Stack> _done = Row(14).At(0.5f, 0.5f, 0, -170);
    private readonly Ui<Label> _tapToContinueText = Text(ScriptTerms.TAP_TO_CONTINUE, Styles.Light).At(0.5f, 0.5f, 0, 400);

    public void ShowTasks(int done, int all)
    {
        Title.Term = done < all ? ScriptTerms.CAPTIONS.TASK_COMPLETE : ScriptTerms.CAPTIONS.ALL_TASKS_COMPLETE;
        _done.DestroyChildren();
        for (var i = 0; i < all; i++) _done.Add(Piece(i < done ? "check-badge" : "pip-off:night", 84));
        _done.PopAway();
    }

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        base.OnOpen(args);
        _tapToContinueText.Part.Alpha = 0;
        _tapToContinueText.Part.FadeTo(1, 1).Delay(HintDelay).Loops(-1, LoopKind.BackAndForth).Real().Key(this);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        _done.PopIn();
    }

    protected override void OnClose() => MessageRouter.Publish(new BackMessage());

    [Template(UIManager.Folder + FormNames.DailyTasksRewards)]
    private static Node Create()
    {
        var form = new FormDailyTasksRewards { ShowFader = true };
        return form.Arrange("", form._done, form._tapToContinueText, Pressable(0, 0).Clicked(form.Close).Costly().Stretch())
            .AsForm(form, "ui_popup", new FormDailyTasksRewardsMediator());
    }
}

public sealed class FormDailyTasksRewardsMediator : FormMediator<FormDailyTasksRewards>
{
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;
    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;

    protected override void OnFormOpen()
    {
        if (_commonDataProvider.GetActiveDailyTask is not { } task) return;
        var (data, tasks) = (_dataService.DailyTasksData.Tasks[task.Id!], _dataService.DailyTasksData);
        if (task.Status == DailyTaskStatus.Done)
        {
            // Pay before the reward is visible: the game may end at any time.
            task.Status = DailyTaskStatus.RewardsRecieved;
            _commonDataProvider.TakeRewardsForActiveDailyTask(_gameInstance.CurrentCity, task);
            _playerSaves.SaveCommon();
            MessageRouter.Publish(new UpdateDailyTasksHUDMessage());
        }
        View.ShowTasks(data.TaskLevel, tasks.MaxTaskLevel);
        View.SetCells([.. data.Rewards.Select(RewardCells.Create)]);
    }

    [Sample(FormNames.DailyTasksRewards)]
    internal static void ShowSample()
    {
        _commonDataProvider.ApplyDailyTask(new() { Id = _dataService.DailyTasksData.FirstTaskId, Status = DailyTaskStatus.Done,
            LocalActivateDay = World.Clock.Local.Day, ActivateTimestamp = DateTimeUtility.GetUnixTimestamp() });
        UIManager.CreateForm(FormNames.DailyTasksRewards, FormLayerNames.TopMost)!.Open();
    }
}
