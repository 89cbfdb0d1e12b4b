namespace Amberlyn.Meta.Settings;

public sealed class FormChangeLanguageMediator : FormMediator<FormChangeLanguage>
{
    /// <summary>Also chosen once and not applied: the next press on OK takes it.</summary>
    private string _chosenLanguage = "";

    protected override void OnRegistered()
    {
        foreach (var item in View.LanguageItems) item.Toggle.Changed += on => Choose(item, on);
        View.ChangeButton.Clicked(Change);
    }

    protected override void OnFormOpen()
    {
        foreach (var item in View.LanguageItems) item.Toggle.SetSilently(item.Language == World.Terms.Language);
        ShowChoice();
    }

    /// <summary>Until there is one, OK has nothing to do.</summary>
    private void ShowChoice() => View.ChangeButton.Part.Interactable = _chosenLanguage.Length > 0;

    private void Choose(UILanguageItem item, bool on)
    {
        if (on && World.Terms.Find(item.Language) is not null) _chosenLanguage = item.Language;
        ShowChoice();
    }

    private void Change()
    {
        World.Terms.Use(_chosenLanguage);
        MessageRouter.Publish(new BackMessage());
    }
}
