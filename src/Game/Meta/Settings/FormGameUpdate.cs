namespace Amberlyn.Meta.Settings;

/// <summary>This version may not be played any more.</summary>
public sealed class FormGameUpdate : Form
{
    [Template(UIManager.Folder + FormNames.GameUpdate)]
    internal static Node Create()
    {
        var update = GreenButton(ScriptTerms.UPDATE, 380, 108).Clicked(() => MessageRouter.Publish(new GameUpdateMessage()));
        var window = new Window(820, 390, ScriptTerms.CAPTIONS.UPDATE_TITLE, Text(ScriptTerms.UPDATE_GAME_TEXT, wrap: 640), update)
            .Marked("gift", Look.Violet);
        window.Close.Active = false;
        return window.AsForm(new FormGameUpdate { ShowFader = true });
    }
}
