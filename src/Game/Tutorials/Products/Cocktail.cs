namespace Amberlyn.Tutorials.Products;

/// <summary>The very first outfit: a dress from the rail over steamer and mannequin to the first coins; then a bag.</summary>
public sealed class GameTutorialStateProductionCocktailStyle : Walkthrough
{
    protected override void Script()
    {
        Root(Activate, Block, HoldStream, Next);
        Step("Greetings", After(1, Unblock, Show("_01"))).OnClosed(Next);
        Step("ConsumeDress_1", Show("_02")).HandsOn("DressStorage_1", 0, Next).Leave(Close);
        Step("WaitDress_1", Show("_03"), ReleaseStream, Danger(false), Block).Ends("Steamer_1", 1, Next);
        Step("GiveDressToMannequin_1", Unblock, Show("_03-1")).HandsOn("Steamer_1", 1, Danger(true), Next).Leave(Close);
        Step("GiveDressExtraToMannequin", Show("_04")).HandsOn("DressAccessoryStorage_1_1", 0, Next).Leave(Close);
        Step("GiveDressToCharacter_1", Show("_05")).Serves("DressDummy_1", 1, Next).Leave(Close);
        Step("WaitCompleteCharacter_1", Block).On<CharacterStateChangedMessage>(static it => it.State == CharacterState.MoveToGoal, Next);
        Step("WaitCharacter_2").Orders("Bag_01", Next);
        Step("ConsumeBag_1", Unblock, Show("_06")).Serves("BagDummy_1", 1, Next).Leave(Close);
        Step("Finished", Close, Complete, Deactivate);
    }
}
