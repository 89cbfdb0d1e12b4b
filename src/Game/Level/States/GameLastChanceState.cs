using Amberlyn.Tutorials;

namespace Amberlyn.Level.States;

/// <summary>Offers a last chance in a window of its own, but not before the lesson about it has ended.</summary>
public sealed class GameLastChanceState() : WindowState(FormNames.LastChance, timeless: true, hidesCounters: true)
{
    public const string Lesson = "Game_RecommendationsNeed";

    [StaticInject] private static ITutorialService _tutorialService = null!;

    public override void OnExit()
    {
        base.OnExit();
        MessageRouter.Publish(new CloseAdditionalResourcesMessage(FormNames.LastChance));
    }

    /// <summary>The lesson is over.</summary>
    public void CreateAndShowForm()
    {
        Form?.Open();
        MessageRouter.Publish(new OpenAdditionalResourcesMessage(FormNames.LastChance));
    }

    protected override Form? Show()
    {
        if (!_tutorialService.IsTutorialActive(Lesson) || _tutorialService.IsTutorialCompleted(Lesson)) CreateAndShowForm();
        return Form;
    }
}
