namespace Amberlyn.Tutorials.Products;

public sealed class GameTutorialStateProductionStreetStyle : LevelLesson
{
    protected override void Script()
    {
        Root(Hold, Block, Next);
        Step("Greetings", Pause, Unblock, Show("01")).OnClosed(Unpause, Next);
        Step("WaitCharacter_1", Block).Orders("Dress_11", Next);
        Step("ShowOrder_1", Unblock, Show("02"), Pause).OnClosed(Unpause, Next);
        Step("ConsumeItem_1", Show("03"), Pause).HandsOn("JeansStorage_1", 0, Unpause, Close, Next);
        Step("WaitItem_1", Block, Show("04")).Ends("Steamer_1", 1, WhenRead(Close, Next));
        Step("ConsumeItem_2", Pause, Unblock, Show("05")).HandsOn("DressDownStorage_1", 0, Unpause, Close, Next);
        Step("ItemToDummy_1", Pause, Show("06")).HandsOn("Steamer_1", 1, Unpause, Close, Next);
        Expect("Shoes_02", "WaitCharacter_4", () =>
        {
            if (_charactersSystem.Characters.Exists(static customer => customer.Orders.Contains("Shoes_02"))) Next();
            else LevelSteps.Unexpected();
        }).OrdersAmong("Shoes_02", Next);
        Shoes("ShoesBox_2", "ShoesDummy_2", "Shoes_2", "07");
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionBagOutfitStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressDownStorage_1", "DressDown_1"), Put("DressDummy_1", "JeansStorage_1", "Jeans_1"), Block, Next);
        Step("WaitCharacter_1").OrdersFirst("Dress_12", Next);
        Step("ShowOrder_1", Pause, Unblock, Show("01")).OnClosed(Next);
        Step("ConsumeItem_3", Show("02")).HandsOn("DressAccessoryStorage_2_1", 0, Unpause, Close, Next);
        Finished();
    }
}

public sealed class GameTutorialStateProductionPrintStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressStorage_1", "Dress_1"), Block, Next);
        Step("WaitCharacter_1").OrdersAmong("Dress_02", Next);
        Step("ShowOrder_1", Unblock, Pause, Show("01")).OnClosed(Next);
        Step("ConsumeItem_2", Show("02")).HandsOn("DressAccessoryStorage_1_1", 0, Unpause, Close, Next);
        Finished();
    }
}

public sealed class GameTutorialStateProductionSportyDressStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Switch(leaving: false), Block, Next);
        Step("Idle").OrdersWhere(static it => it.Character?.Identity.Index == 0, Next);
        Step("ShowOrder", Unblock, Show("01")).OnClosed(Next);
        Step("ConsumeItem", Show("02")).HandsOn("DressStorage_1", 0, Close, Next);
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionShoesStreetStyle : LevelLesson
{
    protected override void Script()
    {
        Root(Block, Next);
        Step("Idle").OrdersAmong("Shoes_01", Next);
        Step("ShowOrder_1", Unblock, Pause, Show("01")).Starts("ShoesBox_1", 0, Close, Unpause, Next);
        Finished();
    }
}

/// <summary>Lets the player complete two outfits that are half ready at the start. The game is paused until the player serves one of them.</summary>
public sealed class GameTutorialStateProductionVestBagStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressDownStorage_1", "DressDown_1"), Put("DressDummy_1", "JeansStorage_1", "Jeans_1"),
            Put("DressDummy_1", "DressDownStorage_1", "DressDown_1", 2), Put("DressDummy_1", "JeansStorage_1", "Jeans_1", 2),
            Switch(leaving: false), Block, Next);
        Step("WaitCharacter_1").Orders("Dress_14", Next);
        Step("ShowOrder_1", Pause, Unblock, Show("01")).OnClosed(Next);
        Step("ShowOrder_2", Show("02")).OnClosed(Next);
        Step("ConsumeItem_3_1", Show("03")).HandsOn("DressAccessoryStorage_2_2", 0, Close, Next);
        Step("ConsumeItem_4", Show("04")).HandsOn("DressAccessoryStorage_2_1", 0, Close, Next);
        Step("ConsumeItem_3_2", Show("05")).HandsOn("DressAccessoryStorage_2_2", 0, Close, Next);
        Step("ShowDummy", Show("06")).On<EntityUsedMessage>(static it => it.OrderId is "Dress_14" or "Dress_13", Unpause, Close, Next);
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionJacketPrintStreet : LevelLesson
{
    protected override void Script()
    {
        Root(Block, Next);
        Step("WaitCharacter_1").Orders("Dress_03", Next);
        Step("ShowOrder_1", Unblock, Pause, Show("01")).OnClosed(Unpause, Next);
        Expect("Dress_04", "WaitCharacter_3").Orders("Dress_04", Next);
        Step("ShowOrder_3", Pause, Show("02")).OnClosed(Unpause, Next);
        Finished();
    }
}
