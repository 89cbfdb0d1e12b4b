namespace Amberlyn.Tutorials;

public interface ITutorialService : IService
{
    /// <summary>Whether the current city has such a tutorial.</summary>
    bool IsTutorialAvaliable(string id);

    bool IsTutorialCompleted(string id);

    bool IsTutorialActive(string id);

    bool HasActiveTutorials(out List<string> ids);
}
