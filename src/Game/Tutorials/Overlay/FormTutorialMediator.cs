using Amberlyn.Level.Customers;
using Amberlyn.Lobby;

namespace Amberlyn.Tutorials.Overlay;

/// <summary>Finds the data of the step that a lesson asks for, and shows it.</summary>
public sealed class FormTutorialMediator : FormMediator<FormTutorial>, ITutorialOverlay
{
    [StaticInject] private static ITutorialService _tutorialService = null!;
    [StaticInject] private static IGameInstance _gameInstance = null!;

    /// <summary>This service is null outside of levels.</summary>
    [StaticInject] private static CharactersSystem _charactersSystem = null!;

    public bool IsOpen => View.IsOpen;

    public bool IsGlobal => View.IsGlobal;

    public Identity? Target => View.Aim;

    public bool IsLost => View.IsLost;

    public void OpenTutorial(string id, Identity? autoIdentity)
    {
        if (_tutorialService.GetStepData(id) is not { } step)
        {
            View.Close();
            Log.Error($"Tutorial id not found: {id}");
            return;
        }
        View.Open();
        MessageRouter.Publish(new TutorialStepMessage(id));
        View.IsInLevel = _gameInstance.CurrentContext == ContextId.Game;
        // Ignore customers behind a window: to keep them visible, the bubble would cover the window's text.
        var isWindowOpen = Scenes.FindAll<Form>().Any(static form => form is { ShowFader: true, IsOpen: true });
        View.People = View.IsInLevel ? isWindowOpen ? [] : [.. _charactersSystem.Characters.Select(static customer => customer.Node)]
            : IdentityManager.GetIdentity("Lobby", nameof(LobbyView)) is { } heroine ? [heroine.Node] : [];
        View.ShowTutorial(step, autoIdentity, step.Bubble is { } bubble ? _tutorialService.GetTermText(bubble) : "");
    }

    public void CloseTutorial()
    {
        View.Close();
        TutorialBehaviour.InvokeClosedEvent();
    }

    protected override void OnFormOpen() => Hear(View, nameof(View.GlobalCloseEvent), CloseTutorial);
}
