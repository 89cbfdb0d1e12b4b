namespace Amberlyn.Tutorials.Products;

public sealed class GameTutorialStateProductionWallStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Hold, Block, Next);
        Step("Greetings", Pause, Unblock, Show("01")).OnClosed(Unpause, Next);
        Step("WaitCharacter_1", Block).Orders("Dress_01", Next);
        Step("ShowOrder_1", Pause, Show("02")).OnClosed(Unpause, Next);
        Step("ConsumeItem_1", Pause, Show("03")).HandsOn("DressStorage_1", 0, Unpause, Close, Next);
        Step("WaitItem_1", Block, Show("04")).Ends("Steamer_2", 1, WhenRead(Close, Next));
        Step("ConsumeItem_2", Pause, Unblock, Show("05")).Finishes("Steamer_2", 1, Unpause, Close, Next);
        Expect("Shoes_01", "WaitCharacter_3")
            .OrdersWhere(static it => it.Character?.Identity.Index == 2 && it.Orders is ["Shoes_01"], Next)
            .On<CharacterOrdersShownMessage>(static it => it.Character?.Identity.Index == 2, LevelSteps.Unexpected);
        Shoes("ShoesBox_1", "ShoesDummy_1", "Shoes_1", "06");
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionSkirtWallStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Hold, Next);
        Step("WaitCharacter_1", Block).Orders("Dress_11", Next);
        Step("ShowOrder_1", Pause, Show("01")).OnClosed(Unpause, Next);
        Step("ConsumeItem_1", Pause, Show("02")).HandsOn("JeansStorage_1", 0, Unpause, Close, Next);
        Step("WaitItem_1", Block, Show("03")).Ends("Steamer_1", 1, WhenRead(Close, Next));
        Step("ConsumeItem_2", Pause, Unblock, Show("04")).HandsOnProduct("DressDown_1", Unpause, Next);
        Step("ConsumeItem_3", Pause, Show("05")).On<EntityConsumeMessage>(static it => Is(it.Entity, "Steamer_1", 1), Unpause, Close, Next);
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionSkirtDecorWallStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressDownStorage_1", "DressDown_1"), Put("DressDummy_1", "JeansStorage_1", "Jeans_1"), Hold, Next);
        Step("WaitCharacter_1", Block).Orders("Dress_12", Next);
        Step("ConsumeItem_1", Pause, Unblock, Show("01")).OnClosed(Unpause, Next);
        Step("ConsumeItem_2", Pause, Show("02")).HandsOnProduct("DressAccessory_2_2", Unpause, Close, Next);
        Finished(Release);
    }
}

/// <summary>Lets the player make a belt and add it to a dress, which is ready at the start.</summary>
public sealed class GameTutorialStateProductionBeltWallStreet : LevelLesson
{
    protected override void Script()
    {
        Root(PutSteamed("Steamer_2", "DressStorage_1", "Dress_1"), Hold, Next);
        Step("WaitCharacter_1", Block).Orders("Dress_02", Next);
        Step("ShowOrder_1", Pause, Show("01")).OnClosed(Unpause, Next);
        Step("ConsumeItem_1", Pause, Unblock, Show("02")).Starts("BraceletBox_1", 0, Unpause, Next);
        Step("WaitItem_1", Block, Show("03")).Ends("BraceletBox_1", 0, WhenRead(Close, Next));
        // Wait until the player passes the belt from its holder to the dress. The belt's way from the box to the holder needs no tap and does not
        // count.
        Step("ConsumeItem_2", Pause, Unblock, Show("04"))
            .On<EntityConsumeMessage>(static it =>
                it.Success && it.ProductId == "BraceletBase_1" && !Is(it.Entity, "BraceletBox_1", LevelSteps.Any), Unpause, Close, Next);
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionBeltDecorWallStreet : LevelLesson
{
    protected override void Script()
    {
        Root(PutSteamed("Steamer_2", "DressStorage_1", "Dress_1"), Put("BraceletDummy_1", "BraceletBox_1", "BraceletBase_1"), Hold, Next);
        Step("WaitCharacter_1", Block).Orders("Dress_03", Next);
        Step("ConsumeItem_1", Pause, Unblock, Show("01")).On<EntityConsumeMessage>(static it => it.ProductId == "BraceletAccessory_1", Unpause, Next);
        Step("ConsumeItem_2", Pause, Show("02")).HandsOnProduct("BraceletBase_1", Unpause, Close, Next);
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionCoatWallStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressDownStorage_1", "DressDown_1"), Put("DressDummy_1", "JeansStorage_1", "Jeans_1"), Hold, Next);
        Step("WaitCharacter_1", Block).Orders("Dress_13", Next);
        Step("ConsumeItem_1", Pause, Unblock, Show("01")).OnClosed(Unpause, Next);
        Step("ConsumeItem_2", Pause, Show("02")).HandsOnProduct("DressAccessory_2_1", Unpause, Close, Next);
        Expect("Dress_14", "WaitCharacter_2").OrdersWhere(static it => it.Orders is ["Dress_14"], Next);
        Step("ShowOrder_2", Pause, Show("03")).OnClosed(Unpause, Next);
        Finished(Release);
    }
}
