namespace Amberlyn.Tutorials.Rules;

/// <summary>Explains that the level is lost if a customer leaves without her order.</summary>
public sealed class GameTutorialStateLoseConditionOrderFailed : LevelLesson
{
    protected override void Script()
    {
        Root(Next);
        Step("Idle").OrdersWhere(static it => it.Character?.Identity.Index == 0, Next);
        Step("ShowProgress", Pause, Show("01")).OnClosed(Next);
        Step("ShowLoseCondition", Show("02")).OnClosed(Unpause, Next);
        Finished();
    }
}

public sealed class GameTutorialStateTargetStars : LevelLesson
{
    protected override void Script()
    {
        Root(Next);
        Step("Idle").OrdersWhere(static it => it.Character?.Identity.Index == 0, Next);
        Step("ShowLevelTarget", Pause, Show("01")).OnClosed(Next);
        Step("ShowStar", Show("02")).OnClosed(Next);
        Finished(Unpause);
    }
}

public sealed class GameTutorialStateLevelTargetTimeCocktail : LevelLesson
{
    protected override void Script()
    {
        Root(Block, Next);
        Step("Step_1", Unblock, Pause, Show("01")).OnClosed(Unpause, Next);
        Finished();
    }
}

/// <summary>Explains the pause button and the boosters in the window that it opens.</summary>
public sealed class GameTutorialStatePause : LevelLesson
{
    protected override void Script()
    {
        Root(Block, Next, HoldStream);
        Step("Idle", After(1, Unblock, Next));
        Step("OpenPauseScreen", Pause, Show("01")).On<GamePauseMessage>(Close, Block, Next);
        Step("WaitForm").On<GamePauseOpennedMessage>(Unblock, Unpause, Next);
        Step("ShowBoosters", Show("02")).OnClosed(Next);
        Finished(ReleaseStream, Close);
    }
}
