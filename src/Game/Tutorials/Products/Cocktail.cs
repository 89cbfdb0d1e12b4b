using Amberlyn.Level.Ui;

namespace Amberlyn.Tutorials.Products;

/// <summary>Explains the very first outfit: the dress goes to the steamer, then to the mannequin, then to the customer. After that, a bag.</summary>
public sealed class GameTutorialStateProductionCocktailStyle : LevelLesson
{
    private const int Gems = 10;

    private UIRewardAfterReset? _reward;

    private static UIElementsBehaviour? Layer => UIElementsBehaviour.GetInstance(FormNames.ElementsTopUI);

    protected override void Script()
    {
        Root(Block, HoldStream, Next);
        Step("Greetings", After(1, Unblock, Show("01"))).OnClosed(Next);
        Step("ConsumeDress_1", Show("02")).HandsOn("DressStorage_1", 0, Next).Leave(Close);
        Step("WaitDress_1", Show("03"), ReleaseStream, Switch(danger: false), Block).Ends("Steamer_1", 1, WhenRead(Next));
        Step("GiveDressToMannequin_1", Unblock, Show("03-1")).HandsOn("Steamer_1", 1, Switch(danger: true), Next).Leave(Close);
        Step("GiveDressExtraToMannequin", Show("04")).HandsOn("DressAccessoryStorage_1_1", 0, Next).Leave(Close);
        Step("GiveDressToCharacter_1", Show("05")).Serves("DressDummy_1", 1, Next).Leave(Close);
        Step("WaitCompleteCharacter_1", Block).Leaves(Next);
        Step("WaitCharacter_2").Orders("Bag_01", Next);
        Step("ConsumeBag_1", Unblock, Show("06")).Serves("BagDummy_1", 1, Next).Leave(Close);
        Finished(Close);
        // Part of the lesson for players who have reset their progress. Nothing uses it yet.
        Step("AfterReset_1", After(1, Unblock, ShowStep("Game_AfterReset_01", static () => null))).OnClosed(Next);
        Step("AfterReset_2", ShowStep("Game_AfterReset_02", static () => null)).OnClosed(Next);
        Step("AfterReset_3", Reward).Leave(() => Layer?.Despawn(_reward));
    }

    private void Reward()
    {
        _reward = Layer?.Spawn<UIRewardAfterReset>();
        if (_reward is null)
        {
            Go("Greetings")();
            return;
        }
        _reward.ClaimButtonClicked += () =>
        {
            _commonDataProvider.GemsAccrual(Gems, AccrualType.Reward);
            Complete("Game_RewardAfterReset")();
            Go("Greetings")();
        };
        _reward.Play();
    }
}

public sealed class GameTutorialStateProductionShoesCocktail : LevelLesson
{
    protected override void Script()
    {
        Root(Block, Next);
        Step("Idle").Orders("Shoes_01", Next);
        Step("ShowOrder_1", Unblock, Pause, Show("01")).Starts("ShoesBox_1", 0, Close, Unpause, Next);
        Finished();
    }
}

public sealed class GameTutorialStateProductionDressCocktailMax : FullCocktail;

public sealed class GameTutorialStateProductionYellowDressCocktailMax : FullCocktail;

/// <summary>
/// Lets the player add both accessories to a dress, because a complete outfit earns the most coins. The dress itself is ready at the start.
/// </summary>
public abstract class FullCocktail : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressStorage_1", "Dress_1"), Block, Next);
        Step("WaitCharacter").Orders("Dress_111", Next);
        Step("ShowCharacter", Unblock, Pause, Show("01")).OnClosed(Block, Unpause, Next);
        Step("ConsumeItem_1", Unblock, Pause, Show("02")).HandsOn("DressAccessoryStorage_1_1", 0, Unpause, Close, Next);
        Step("ConsumeItem_2", Pause, Show("03")).AnyHandsOn(Block, Unpause, Close, Next);
        Step("CompleteOrder", Pause, Show("04")).On<UseOrderMessage>(static it => it.OrderId == "Dress_111", Unpause, Close, Next);
        Finished();
    }
}

public sealed class GameTutorialStateProductionBlueDressCocktailMax : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressStorage_1", "Dress_1"),
            Put("DressDummy_1", "DressAccessoryStorage_2_1", "DressAccessory_2_1"), Hold, Block, Next);
        Step("Step_1").OrdersWhere(static _ => true, Once(After(1, Unblock, Pause, Show("01")))).OnClosed(Unpause, Next);
        Step("Step_2", Show("02")).On<EntityConsumeMessage>(Next);
        Finished(Close, Release);
    }
}
