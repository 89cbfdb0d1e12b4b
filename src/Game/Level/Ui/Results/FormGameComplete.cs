namespace Amberlyn.Level.Ui;

/// <summary>Congratulates the player on finishing the game. Nothing uses it yet.</summary>
public sealed class FormGameComplete : BackForm
{
    [Template(UIManager.Folder + "GameComplete")]
    internal static Node Create()
    {
        var form = new FormGameComplete { ShowFader = true };
        return new Window(760, 520, ScriptTerms.CONGRATULATIONS, Star(200), GreenButton(ScriptTerms.OK, 340, 108).Clicked(form.Close)).AsForm(form);
    }
}
