namespace Amberlyn.Meta.Developers;

/// <summary>Lets developers change the progress of the daily task, finish the task, or choose another one.</summary>
public sealed class FormForceDailyTask : Form
{
    public Label TaskText { get; } = Text("", Styles.Number, room: 760);

    public Slider DailyTaskSlider { get; } = Bar(700, 56, words: "").With(new HitArea());

    public Ui<Button> ForceDailyTaskButton { get; } = GreenButton("Finish", 300, 72);

    /// <summary>Buttons that start the first, second or third task of a day.</summary>
    public Ui<Stack> DailyTaskButtons { get; } = Row(16);

    public void ShowTask(string? id, int progress, int target, bool canMove, bool isAvailable)
    {
        var isThere = id is not null && isAvailable;
        TaskText.Text = id ?? "";
        DailyTaskSlider.SetSilently(isThere ? progress : 0, isThere ? target : 1);
        DailyTaskSlider.Interactable = isThere && canMove;
        DailyTaskSlider.Caption().Text = isThere ? $"{progress}/{target}" : "";
        ForceDailyTaskButton.Part.Interactable = isThere;
        foreach (var button in DailyTaskButtons.GetAll<Button>()) button.Interactable = isAvailable;
    }

    [Template(UIManager.Folder + FormNames.ForceDailyTask)]
    private static Node Create()
    {
        var form = new FormForceDailyTask { ShowFader = true };
        return new Window(900, 560, "Daily task", form.TaskText, form.DailyTaskSlider, form.ForceDailyTaskButton, form.DailyTaskButtons)
            .AsForm(form, new FormForceDailyTaskMediator());
    }
}
