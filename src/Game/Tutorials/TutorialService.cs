using Amberlyn.Data.Balance;

namespace Amberlyn.Tutorials;

/// <summary>Remembers what the player has learned. There is nothing to learn yet, so no tutorial is offered and none runs.</summary>
[RegisterSingleton(typeof(ITutorialService))]
public sealed class TutorialService : ITutorialService
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    public void AddTutorial(string id, TutorialBaseState tutorial) { }

    public void RemoveTutorial(string id) { }

    public void SetTutorialActive(string id, bool active) { }

    public bool IsTutorialExist(string id) => false;

    public bool IsTutorialActive(string id) => false;

    public bool IsTutorialStateActive(string id, string stateName) => false;

    public bool HasActiveTutorials(out List<string> ids)
    {
        ids = [];
        return false;
    }

    public bool IsTutorialAvaliable(string id) => false;

    public bool IsTutorialCompleted(string id) => _playerSaves.Data.Common.Tutorial.CompletedTutorials.Contains(id);

    public bool IsTutorialStepExists(string key) => false;

    public void CompleteTutorial(string id) { }

    public TutorialBaseState? CreateTutorial(TutorialScopes scope) => null;

    public TutorialStepData? GetStepData(string key) => null;

    public string GetTermText(TutorialBubbleData bubble) => Term.Text(bubble.Term);

    public int CountActiveTutorials() => 0;
}
