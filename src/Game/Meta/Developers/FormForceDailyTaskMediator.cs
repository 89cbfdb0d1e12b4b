using Amberlyn.CityMap.States;
using Amberlyn.Data.Saves;
using static Amberlyn.Data.Saves.DailyTaskProgressionData;

namespace Amberlyn.Meta.Developers;

public sealed class FormForceDailyTaskMediator : FormMediator<FormForceDailyTask>
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    private static DailyTaskProgressionData? ActiveTask => _commonDataProvider.GetActiveDailyTask;

    protected override void OnRegistered()
    {
        View.ForceDailyTaskButton.Clicked(Force);
        View.DailyTaskSlider.Changed += value => Progress((int)MathF.Round(value));
        for (var level = 1; level <= _dataService.DailyTasksData.MaxTaskLevel; level++)
        {
            var wanted = level;
            View.DailyTaskButtons.Add(HoneyButton($"Task {level}", 180, 72)
                .Clicked(() => MessageRouter.Publish(new ApplyNextDailyTaskMessage(wanted))));
        }
    }

    protected override void OnFormOpen()
    {
        Show();
        Hear(_commonDataProvider, nameof(_commonDataProvider.DailyTaskActivated), Show);
    }

    private void Show()
    {
        var task = ActiveTask;
        View.ShowTask(task?.Id, task?.Progress ?? 0, task is null ? 1 : TargetOf(task),
            task?.Status == DailyTaskStatus.InProgress, MapMainState.HasDailyTasks);
    }

    private static int TargetOf(DailyTaskProgressionData task) => _dataService.DailyTasksData.Tasks[task.Id!].Target.Value;

    private void Force()
    {
        if (ActiveTask is not { } task) return;
        (task.Status, task.Progress) = (DailyTaskStatus.Done, TargetOf(task));
        _playerSaves.SaveCommon();
        MessageRouter.Publish(new DailyTaskDoneMessage(task.Id!, task.Progress));
        MessageRouter.Publish(new UpdateDailyTasksHUDMessage());
        Show();
    }

    private void Progress(int progress)
    {
        if (ActiveTask is not { } task) return;
        task.Progress = progress;
        MessageRouter.Publish(new UpdateDailyTasksHUDMessage());
        Show();
    }
}
