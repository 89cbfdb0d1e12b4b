namespace Amberlyn.Meta.Settings;

public sealed class FormChangeLanguageMediator : FormMediator<FormChangeLanguage>
{
    /// <summary>
    /// Language that the player has chosen; empty: none yet. It is kept if the window closes without OK, and the next OK applies it.
    /// </summary>
    private string _chosenLanguage = "";

    protected override void OnRegistered()
    {
        foreach (var item in View.LanguageItems) item.Toggle.Changed += on => Choose(item, on);
        View.ChangeButton.Clicked(Change);
    }

    protected override void OnFormOpen()
    {
        // Mark the language that OK would apply.
        var marked = _chosenLanguage.Length > 0 ? _chosenLanguage : World.Terms.Language;
        foreach (var item in View.LanguageItems) item.Toggle.SetSilently(item.Language == marked);
        ShowChoice();
    }

    /// <summary>Enables the OK button if the player has chosen a language.</summary>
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
