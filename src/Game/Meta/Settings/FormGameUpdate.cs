namespace Amberlyn.Meta.Settings;

/// <summary>Tells the player that this version of the game is too old, and leads to the update.</summary>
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
