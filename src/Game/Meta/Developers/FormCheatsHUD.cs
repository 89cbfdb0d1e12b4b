namespace Amberlyn.Meta.Developers;

/// <summary>Shows the button that opens the developers' console. Only exists on the devices of developers.</summary>
public sealed class FormCheatsHUD : Form
{
    public event Action? CheatsClicked;

    public void CheatsClickedExecute() => CheatsClicked?.Invoke();

    [Template(UIManager.Folder + FormNames.CheatsHUD)]
    internal static Node Create()
    {
        var form = new FormCheatsHUD();
        var button = Pressable(72, 72, Card(72, 72, Styles.Cover.Fade(0.6f), Symbol("gear", 44).At(0.5f, 0.5f))).Clicked(form.CheatsClickedExecute);
        return new UiNode().With(form, new FormCheatsHUDMediator()).Stretch().Add(button.Place(0, 640, 72, 72, Pin.Left));
    }
}

public sealed class FormCheatsHUDMediator : FormMediator<FormCheatsHUD>
{
    private Form? _cheatsForm;

    protected override void OnFormOpen() => Hear(View, nameof(View.CheatsClicked), () =>
    {
        if (_cheatsForm is not { IsAlive: true }) _cheatsForm = UIManager.CreateForm(FormNames.Cheats, FormLayerNames.CheatsPanel);
        _cheatsForm?.Open();
    });
}
