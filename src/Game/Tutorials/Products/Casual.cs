using Amberlyn.Level.Shop;

namespace Amberlyn.Tutorials.Products;

/// <summary>Explains an outfit of two pieces in detail, then a dress with fewer bubbles. A player who hesitates at the steamer gets a hint.</summary>
public sealed class GameTutorialStateProductionCasualStyle : LevelLesson
{
    protected override void Script()
    {
        Root(Switch(danger: false), Next);
        Step("Greetings", Pause, Show("01")).OnClosed(Unpause, Next);
        Step("WaitCharacter_1", Block).Orders("Dress_12", Next);
        Step("ConsumeDress_1", Show("02"), Unblock).HandsOn("JeansStorage_1", 0, Next).Leave(Close);
        Step("WaitDress_1", Show("03"), Block).Ends("Steamer_1", 1, WhenRead(Close, Next));
        Step("GiveDressToMannequin_1", Hint("GiveDressToMannequin_1", "04"), Unblock).HandsOn("Steamer_1", 1, Next)
            .Breaks("Steamer_1", 1, Close).Leave(Close);
        Step("GiveDressExtraToMannequin", Show("05")).HandsOn("DressTopStorage_2_1", 0, Next).Leave(Close);
        Step("GiveDressToCharacter_1", Show("06")).Serves("DressDummy_1", 1, Next).Leave(Close);
        Step("WaitCharacter_2", Block).Orders("Dress_01", Next);
        Step("ConsumeDress_2", Unblock, Show("07")).HandsOn("DressStorage_1", 0, Next).Leave(Close);
        Step("WaitDress_2", Block).Ends("Steamer_1", 1, Next);
        Step("GiveDressToMannequin_2", Hint("GiveDressToMannequin_2", "08"), Unblock).HandsOn("Steamer_1", 1, Next)
            .Breaks("Steamer_1", 1, Close).Leave(Close);
        Finished(Release, Switch(danger: true));
    }
}

public sealed class GameTutorialStateProductionBraceletCasual : LevelLesson
{
    protected override void Script()
    {
        Root(Block, Next);
        Step("Idle").OrdersWhere(static it => it.Orders is ["Bracelet_001"] && it.Character?.Identity.Index == 0, Next)
            .On<CharacterOrdersShownMessage>(LevelSteps.Unexpected);
        Step("GiveBraceletAccessory_1", Pause, Unblock, Show("01")).HandsOn("BraceletAccessoryStorage_1", 0, Next).Leave(Close);
        Step("GiveAcessoryToBracelet_1", Show("02")).Serves("BraceletDummy_1", 1, Next).Leave(Close);
        Step("WaitCompleteCharacter_1", Unpause, Block).Leaves(Next);
        Step("RefillBracelet_1", Pause, Unblock, Show("03")).Starts("BraceletBox_1", 0, Next).Leave(Unpause, Close);
        Finished();
    }
}

public sealed class GameTutorialStateProductionMakeup : LevelLesson
{
    protected override void Script()
    {
        Watch();
        Step("Idle").Orders("Makeup_01", Next);
        Step("ShowOrder", Activate, Pause, Show("01")).OnClosed(Next);
        // Go on at once if the player has already started the make-up.
        Step("ShowMakeup", Show("02")).When(static () => Find<SceneEntity>("MakeupBox_1", 0)?.CurrentStateName is not ("Idle" or null), Next)
            .On<EntityBeginInteractMessage>(static it => Is(it.Entity, "MakeupBox_1", 0), Next).Leave(Close);
        // End the lesson if the player finishes the make-up before the next bubble: there is nothing left to explain.
        Step("WaitMakeup", Unpause).On<EntityEndInteractMessage>(static it => Is(it.Entity, "MakeupBox_1", 0), Go(BaseStates.Finished))
            .On<EntityDangerProgressChangedMessage>(static it => Is(it.Entity, "MakeupBox_1", 0) && it.Progress > 0.05f, Next);
        Step("GiveMakeup", Pause, Show("03")).On<EntityEndInteractMessage>(static it => Is(it.Entity, "MakeupBox_1", 0), Next).Leave(Unpause, Close);
        Finished();
    }
}
