namespace Amberlyn.PhotoSession;

/// <summary>Shows a cup for the heroine. Nothing uses it yet, because the studio itself shows her success.</summary>
public sealed class FormPhotosessionGameOverWin : Form
{
    [Template(UIManager.Folder + FormNames.PhotosessionGameOverWin)]
    internal static Node Create()
    {
        var form = new FormPhotosessionGameOverWin { ShowFader = true };
        return new Window(760, 600, ScriptTerms.CAPTIONS.YOU_WIN,
            Group(300, 290, Piece("burst", 460).At(0.5f, 0.5f), Icon("cup-gold", 270).At(0.5f, 0.5f)),
            GreenButton(ScriptTerms.CONTINUE, 420, 112).Clicked(form.Close)).AsForm(form);
    }
}
