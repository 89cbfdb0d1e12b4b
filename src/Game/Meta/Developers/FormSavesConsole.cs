using Amberlyn.Data.Saves;

namespace Amberlyn.Meta.Developers;

/// <summary>Lets developers save the current progress under a name and load it again.</summary>
public sealed class FormSavesConsole : Form
{
    public DropDown Dropdown { get; } = Choice(560);

    public TextField InputField { get; } = Field(560, "Name");

    /// <summary>Whether to save plain text instead of an encrypted file.</summary>
    public Toggle Toggle { get; } = Switch();

    public Ui<Button> SaveButton { get; } = GreenButton("Save", 260, 72);

    public Ui<Button> LoadButton { get; } = HoneyButton("Load", 260, 72);

    public Ui<Button> DeleteButton { get; } = RoseButton("Delete", 260, 72);

    public Label AlertText { get; } = Text("", Styles.Small, room: 680);

    public void ShowSaves(IReadOnlyList<string> names)
    {
        Dropdown.Options = names;
        Dropdown.Interactable = LoadButton.Part.Interactable = DeleteButton.Part.Interactable = names.Count > 0;
    }

    protected override void OnOpen(IReadOnlyList<object?> args)
    {
        InputField.Text = AlertText.Text = "";
        SaveButton.Part.Interactable = Toggle.Value = false;
    }

    private void ChangeName(string name)
    {
        InputField.Text = (name.StartsWith(SaveExport.CryptSavesKey, StringComparison.Ordinal) ? name[1..] : name).TrimStart();
        SaveButton.Part.Interactable = InputField.Text.Length > 0;
    }

    [Template(UIManager.Folder + FormNames.SavesConsole)]
    private static Node Create()
    {
        var form = new FormSavesConsole { ShowFader = true };
        form.InputField.Changed += form.ChangeName;
        return new Window(860, 720, "Saves", Column(24, form.InputField, Row(20, Text("Plain text"), form.Toggle, form.SaveButton)),
            Column(24, form.Dropdown, Row(20, form.LoadButton, form.DeleteButton)), form.AlertText).AsForm(form, new FormSavesConsoleMediator());
    }
}

public sealed class FormSavesConsoleMediator : FormMediator<FormSavesConsole>
{
    protected override void OnRegistered()
    {
        View.SaveButton.Clicked(Save);
        View.LoadButton.Clicked(Load);
        View.DeleteButton.Clicked(Delete);
    }

    protected override void OnFormOpen() => View.ShowSaves(SaveExport.Names);

    private void Save()
    {
        var name = (View.Toggle.Value ? "" : SaveExport.CryptSavesKey) + View.InputField.Text.TrimEnd();
        View.AlertText.Text = SaveExport.Write(name) ? "" : $"\"{name}\" cannot be written";
        View.ShowSaves(SaveExport.Names);
    }

    private void Load()
    {
        try
        {
            var export = SaveExport.Read(View.Dropdown.Text);
            View.Close();
            StateBuilderUtility.LoadMap(export.Apply);
        }
        catch (InvalidDataException error)
        {
            View.AlertText.Text = error.Message;
        }
    }

    private void Delete()
    {
        SaveExport.Delete(View.Dropdown.Text);
        View.ShowSaves(SaveExport.Names);
        View.Dropdown.Index = 0;
    }
}
