using Amberlyn.Startup;

namespace Amberlyn.Meta.Settings;

public sealed class FormPrivacy : BackForm
{
    /// <summary>Button that allows or forbids the use of personal data; only visible where the law requires this choice.</summary>
    public Ui<Button> CcpaButton { get; } = HoneyButton("", 660, 92);

    public Label CcpaButtonLabel { get; } = Text("", Styles.Outlined(32, Look.Honey.Deep), room: 600);

    public void Init(bool enableButton, string text)
    {
        CcpaButton.Active = enableButton;
        CcpaButtonLabel.Text = text;
    }

    [Template(UIManager.Folder + FormNames.Privacy)]
    internal static Node Create()
    {
        var form = new FormPrivacy { ShowFader = true, HidesFormBelow = true };
        form.CcpaButton.Get<ButtonFace>()!.Content!.Add(form.CcpaButtonLabel.Node);
        return new Window(880, 480, ScriptTerms.CAPTIONS.PRIVACY,
            Column(36, Text(ScriptTerms.CAPTIONS.PRIVACY_TEXT, Styles.Number, wrap: 680), GDPRLinkHelper.CreateLinks()), form.CcpaButton)
                .AsForm(form, new FormPrivacyMediator());
    }
}

public sealed class FormPrivacyMediator : FormMediator<FormPrivacy>
{
    private const string Allow = "Sell my personal information", Forbid = "Do not sell my personal information";

    [StaticInject] private static ICcpaService _ccpaService = null!;

    protected override void OnRegistered() => View.CcpaButton.Clicked(ChangeDataUsage);

    protected override void OnFormOpen() => View.Init(_ccpaService.ShowCcpaButton, _ccpaService.DataUsageAllowed ? Forbid : Allow);

    private void ChangeDataUsage()
    {
        Log.Info("<color=green><b>[CCPA]</b></color> CCPA button clicked!");
        if (_ccpaService.DataUsageAllowed) _ccpaService.ForbidDataUsing();
        else _ccpaService.AllowDataUsing();
        OnFormOpen();
    }
}
