using Amberlyn.Services;

namespace Amberlyn.Meta.Developers;

/// <summary>
/// Lets developers choose other game data by its id, for example with other prices. The game uses this data from the next start on. An empty id
/// restores the normal data.
/// </summary>
public sealed class FormRemoteConfig : Form
{
    public Label VersionText { get; } = Text("", Styles.Number);

    public TextField BalanceIdInput { get; } = Field(560, "Balance");

    public Ui<Button> ApplyButton { get; } = GreenButton("Apply and quit", 360, 72);

    [Template(UIManager.Folder + FormNames.RemoteConfig)]
    private static Node Create()
    {
        var form = new FormRemoteConfig { ShowFader = true };
        return new Window(760, 440, "Remote config", form.VersionText, form.BalanceIdInput, form.ApplyButton)
            .AsForm(form, new FormRemoteConfigMediator());
    }
}

public sealed class FormRemoteConfigMediator : FormMediator<FormRemoteConfig>
{
    [StaticInject] private static IRemoteConfig _remoteConfig = null!;
    [StaticInject] private static IDataService _dataService = null!;

    protected override void OnRegistered() => View.ApplyButton.Clicked(Apply);

    protected override void OnFormOpen() =>
        View.VersionText.Text = $"Balance: {(_remoteConfig.IsBalanceCheatEnabled() ? "**" : "")}{_dataService.GameDataBalance?.Id}";

    private void Apply()
    {
        var id = View.BalanceIdInput.Text.Trim();
        if (id.Length == 0) _remoteConfig.ResetBalanceCheat();
        else _remoteConfig.SetBalanceCheat(id);
        World.Host.Desktop.Quit();
    }
}
