using Amberlyn.CityMap.States;

namespace Amberlyn.Meta.Developers;

/// <summary>Opens a window in front of all others. The window is created once and used again the next time.</summary>
internal abstract class FormCommand(string form) : ICheat
{
    private Form? _form;

    public void Execute()
    {
        if (_form is not { IsAlive: true }) _form = UIManager.CreateForm(form, FormLayerNames.CheatsPanel);
        _form?.Open();
    }

    public virtual bool IsAvailable() => true;
}

[Cheat]
internal sealed class BundlesConsole() : FormCommand(FormNames.BundlesConsole);

[Cheat]
internal sealed class RemoteConfig() : FormCommand(FormNames.RemoteConfig);

[Cheat]
internal sealed class SavesConsole() : FormCommand(FormNames.SavesConsole);

[Cheat]
internal sealed class CompleteLevels() : FormCommand(FormNames.CompleteLevels)
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    public override bool IsAvailable() => _gameInstance.CurrentContext == ContextId.Map;
}

[Cheat]
internal sealed class ForceDailyTask() : FormCommand(FormNames.ForceDailyTask)
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    public override bool IsAvailable() => _gameInstance.CurrentContext == ContextId.Map && MapMainState.HasDailyTasks;
}
