namespace Amberlyn.Tutorials;

/// <summary>Remembers what the player has learned. There is nothing to learn yet, so no tutorial is offered and none runs.</summary>
[RegisterSingleton(typeof(ITutorialService))]
public sealed class TutorialService : ITutorialService
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    public bool IsTutorialAvaliable(string id) => false;

    public bool IsTutorialCompleted(string id) => _playerSaves.Data.Common.Tutorial.CompletedTutorials.Contains(id);

    public bool IsTutorialActive(string id) => false;

    public bool HasActiveTutorials(out List<string> ids)
    {
        ids = [];
        return false;
    }
}
