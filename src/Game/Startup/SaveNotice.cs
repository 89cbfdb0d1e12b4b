using Amberlyn.Data.Saves;

namespace Amberlyn.Startup;

/// <summary>Says what has happened to the saves.</summary>
public sealed class SaveNotice : Form
{
    private const string Name = nameof(SaveNotice);

    public Label Message { get; } = Text("", Styles.Number, wrap: 680).At(0.5f, 0.5f);

    /// <summary>As soon as a scene is played: nothing can be told before.</summary>
    internal static async Task Tell(SaveTrouble trouble)
    {
        await Wait.Until(() => LocalSceneContext.IsPlayed);
        if (UIManager.CreateForm(Name, FormLayerNames.Tutorial) is not { } notice) return;
        // One after the other: a full disk is worse news than the damaged file before it.
        while (notice.IsOpen) await Wait.Frame();
        notice.Open(trouble);
    }

    /// <summary>Stays above a lesson, which would take all its presses.</summary>
    protected override void OnUpdate()
    {
        if (Node.Parent!.Children[^1] != Node) Node.PlaceLast();
    }

    protected override void OnOpen(IReadOnlyList<object?> args) => Message.Text = args switch
    {
        [SaveTrouble.LastChangeLost] => ScriptLocalization.SAVES.LAST_CHANGE_LOST,
        [SaveTrouble.ProgressLost] => ScriptLocalization.SAVES.PROGRESS_LOST,
        _ => ScriptLocalization.SAVES.NOT_SAVING,
    };

    [Sample(Name)]
    internal static void Show() => UIManager.CreateForm(Name, FormLayerNames.TopMost)?.Open(SaveTrouble.LastChangeLost);

    [Template(UIManager.Folder + Name)]
    internal static Node Create()
    {
        var form = new SaveNotice { ShowFader = true };
        var ok = GreenButton(ScriptTerms.OK, 340, 108).Clicked(form.Close);
        return new Window(860, 520, ScriptTerms.SAVES.TITLE, Group(680, 200, form.Message), ok).Marked("hanger", Look.Rose).AsForm(form, "ui_popup");
    }
}
