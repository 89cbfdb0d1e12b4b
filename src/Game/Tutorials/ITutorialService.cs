using Amberlyn.Data.Balance;

namespace Amberlyn.Tutorials;

/// <summary>Chooses the lessons of a scene, knows which are running and remembers what the player has learned.</summary>
public interface ITutorialService : IService
{
    void AddTutorial(string id, TutorialBaseState tutorial);

    void RemoveTutorial(string id);

    void SetTutorialActive(string id, bool active);

    bool IsTutorialExist(string id);

    bool IsTutorialActive(string id);

    bool IsTutorialStateActive(string id, string stateName);

    bool HasActiveTutorials(out List<string> ids);

    /// <summary>Returns true if the data of the current city contain this lesson; false for lessons that all cities share.</summary>
    bool IsTutorialAvaliable(string id);

    bool IsTutorialCompleted(string id);

    bool IsTutorialStepExists(string key);

    /// <summary>
    /// Saves that the player has learned this lesson, and publishes a <see cref="TutorialCompletedMessage"/>. Later calls do nothing.
    /// </summary>
    void CompleteTutorial(string id);

    /// <summary>Creates the lesson that is due in a scene; null if there is none.</summary>
    TutorialBaseState? CreateTutorial(TutorialScopes scope);

    TutorialStepData? GetStepData(string key);

    string GetTermText(TutorialBubbleData bubble);

    int CountActiveTutorials();
}
