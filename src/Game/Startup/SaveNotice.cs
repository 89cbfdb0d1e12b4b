using Amberlyn.Data.Saves;
using Amberlyn.Services;

namespace Amberlyn.Startup;

/// <summary>Tells the player that a save was damaged or cannot be written.</summary>
public sealed class SaveNotice : OutsideForm
{
    private const string Name = nameof(SaveNotice);

    public Label Message { get; } = Text("", Styles.Number, wrap: 680).At(0.5f, 0.5f);

    /// <summary>Shows the notice as soon as a game scene runs and no other <see cref="OutsideForm"/> is open.</summary>
    internal static async Task Tell(SaveTrouble trouble)
    {
        while (!LocalSceneContext.IsPlayed || OutsideQuestion.IsOpen) await Wait.Frame();
        if (Create<SaveNotice>() is not { } notice) return;
        notice.Open(trouble);
        while (notice.State != FormState.Closed) await Wait.Frame();
        notice.Destroy();
    }

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        base.OnOpen(args);
        Message.Text = args switch
        {
            [SaveTrouble.LastChangeLost] => ScriptLocalization.SAVES.LAST_CHANGE_LOST,
            [SaveTrouble.ProgressLost] => ScriptLocalization.SAVES.PROGRESS_LOST,
            _ => ScriptLocalization.SAVES.NOT_SAVING,
        };
    }

    [Sample(Name)]
    internal static void Show() => Create<SaveNotice>()?.Open(SaveTrouble.LastChangeLost);

    [Template(UIManager.Folder + Name)]
    internal static Node Create()
    {
        var form = new SaveNotice();
        var ok = GreenButton(ScriptTerms.OK, 340, 108).Clicked(form.Close);
        return Cover(new Window(860, 520, ScriptTerms.SAVES.TITLE, Group(680, 200, form.Message), ok).Marked("hanger", Look.Rose), form);
    }
}
