using System.Text.RegularExpressions;

namespace Amberlyn.Meta.Developers;

/// <summary>Shows the commands for developers that are available in the current scene, and the amounts of the player's resources.</summary>
public sealed class FormCheats : Form
{
    private const int ButtonsInARow = 2;

    private readonly ScrollList _buttonsContainer = new(860, 620, 16);

    /// <summary>Replaces all buttons by one for each command.</summary>
    public void ShowButtons(IEnumerable<(string Name, Action Action)> commands)
    {
        _buttonsContainer.Content.DestroyChildren();
        foreach (var row in commands.Chunk(ButtonsInARow))
            _buttonsContainer.Content.Add(Row(16, [.. row.Select(command => HoneyButton(command.Name, 420, 72).Clicked(command.Action))]));
    }

    [Template(UIManager.Folder + FormNames.Cheats)]
    private static Node Create()
    {
        var form = new FormCheats { ShowFader = true };
        return new Window(1500, 800, "Console", Row(60, form._buttonsContainer, UIResourceCheatPanel.Create()))
            .AsForm(form, new FormCheatsMediator());
    }
}

public sealed partial class FormCheatsMediator : FormMediator<FormCheats>
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    private CheatManager? _cheatManager;

    protected override void OnFormOpen()
    {
        if (_cheatManager is null)
        {
            _cheatManager = new CheatManager();
            _cheatManager.Init();
        }
        View.ShowButtons(_cheatManager.Cheats.Where(cheat => cheat.IsAvailable())
            .Select(cheat => (SplitCamelCase(cheat.GetType().Name), (Action)(() => Run(cheat)))));
        _gameInstance.SmartPause++;
    }

    protected override void OnFormClose() => _gameInstance.SmartPause--;

    internal static string SplitCamelCase(string text) => string.Join(' ', Capitals().Split(text));

    [GeneratedRegex("(?<!^)(?=[A-Z](?![A-Z]|$))")]
    private static partial Regex Capitals();

    private void Run(ICheat cheat)
    {
        cheat.Execute();
        View.Close();
    }
}
