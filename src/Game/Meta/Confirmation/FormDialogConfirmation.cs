namespace Amberlyn.Meta.Confirmation;

/// <summary>
/// Shows a notice or question. The code that opens it listens to <see cref="ConfirmOkMessage"/> and <see cref="ConfirmCancelMessage"/>.
/// </summary>
public sealed class FormDialogConfirmation : FormDialog
{
    public Window Window { get; } = new Window(820, 450, ScriptTerms.ATTENTION).Marked("info");

    public Label Confirmation { get; } = Text("", Styles.Number, wrap: 640).At(0.5f, 0.5f);

    public IReadOnlyList<object?> Args { get; private set; } = [];

    public string TitleText { get => Window.Title.Text; set => Window.Title.Text = value; }

    public string ConfirmationText { get => Confirmation.Text; set => Confirmation.Text = value; }

    public bool ShowClose { get => Window.Close.Active; set => Window.Close.Active = value; }

    /// <summary>
    /// Creates the closed window as a child of <paramref name="parent"/>. If <paramref name="parent"/> is null, the window is added to the other
    /// windows. Pass the text to Open.
    /// </summary>
    public static FormDialogConfirmation? Create(Node? parent = null, string contentName = "")
    {
        if ((parent ?? UIManager.GetContainer()) is not { } place
            || UIManager.CreateForm<FormDialogConfirmation>(FormNames.DialogConfirmation, place) is not { } form)
            return null;
        form.ShowClose = true;
        form.ContentName = contentName;
        form.ConfirmationText = "";
        return form;
    }

    public void Ok() => MessageRouter.Publish(new ConfirmOkMessage());

    public override void Close()
    {
        base.Close();
        MessageRouter.Publish(new ConfirmCancelMessage());
    }

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        Args = args;
        foreach (var text in args) ConfirmationText = $"{text}";
    }

    [Sample(FormNames.DialogConfirmation)]
    internal static void Show() => Create()?.Open(ScriptLocalization.SOCIAL.SIGN_OUT_CONFIRM);

    [Template(UIManager.Folder + FormNames.DialogConfirmation)]
    internal static Node Look()
    {
        var form = new FormDialogConfirmation { ShowFader = true };
        form.ContentContainer.Sized(640, 170).Add(form.Confirmation);
        form.Window.Body.Add(form.ContentContainer, GreenButton(ScriptTerms.OK, 340, 108).Clicked(form.Ok));
        return form.Window.AsForm(form);
    }
}
