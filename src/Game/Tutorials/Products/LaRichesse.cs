namespace Amberlyn.Tutorials.Products;

public sealed class GameTutorialStateProductionLaRichesse : TwoSteamers
{
    protected override void Script()
    {
        Root(Switch(danger: true, leaving: false), Block, Next);
        Step("Greetings", Pause, Unblock, Show("01")).OnClosed(Unpause, Next);
        MakeOutfit("Dress_001", "JeansStorage_1");
        Step("WaitCharacter_2", Block).Orders("Glasses_001", Next);
        Step("ConsumeItem_4", Unblock, Show("08"), Pause).Serves("SunglassesDummy_1", 1, Unpause, Close, Next);
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionLaRichesseJeans : TwoSteamers
{
    protected override void Script()
    {
        Root(Switch(danger: true, leaving: false), Next);
        MakeOutfit("Dress_021", "JeansStorage_2");
        Finished(Release);
    }
}

/// <summary>Lets the player steam a blouse and trousers at the same time.</summary>
public abstract class TwoSteamers : LevelLesson
{
    protected void MakeOutfit(string order, string trousers)
    {
        Step("WaitCharacter_1", Block).Orders(order, Next);
        Step("ShowOrder_1", Unblock, Show("02"), Pause).OnClosed(Unpause, Next);
        Step("ConsumeItem_1", Show("03"), Pause).HandsOn("DressDownStorage_1", 0, Unpause, Close, Next);
        Step("ConsumeItem_2", Show("04"), Pause).HandsOn(trousers, 0, Unpause, Close, Next);
        Step("WaitItem_1", Block).Ends("Steamer_1", 1, Next);
        Step("WaitItem_2", Block).Ends("Steamer_2", 1, Next);
        Step("ItemToDummy_1", Pause, Show("05_01")).HandsOn("Steamer_1", 1, Unpause, Close, Next);
        Step("ItemToDummy_2", Pause, Show("06_01")).HandsOn("Steamer_2", 1, Unpause, Close, Next);
        Step("ConsumeItem_3", Show("07"), Pause).Serves("DressDummy_1", 1, Unpause, Close, Next);
    }
}

public sealed class GameTutorialStateProductionLaRichesseTie() : LaRichesseOutfit("TieStorage_1", "Dress_002", "1");

public sealed class GameTutorialStateProductionLaRichesseScarf() : LaRichesseOutfit("ScarfStorage_1", "Dress_022", "2");

public sealed class GameTutorialStateProductionLaRichesseJacket() : LaRichesseOutfit("JacketStorage_1", "Dress_023", "2");

/// <summary>Lets the player add one new piece to an outfit. The blouse and trousers are ready at the start.</summary>
public abstract class LaRichesseOutfit(string storage, string order, string trousers) : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressDownStorage_1", "DressDown_1"), Put("DressDummy_1", "JeansStorage_" + trousers, "Jeans_" + trousers),
            Switch(danger: true, leaving: false), Next);
        Step("WaitCharacter_1", Block).Orders(order, Next);
        Step("ShowOrder_1", Unblock, Show("01"), Pause).OnClosed(Unpause, Next);
        Step("ConsumeItem_1", Unblock, Show("02"), Pause).HandsOn(storage, 0, Unpause, Close, Next);
        Finished(Release);
    }
}

public sealed class GameTutorialStateProductionLaRichesseBeret : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressDownStorage_1", "DressDown_1"), Put("DressDummy_1", "JeansStorage_2", "Jeans_2"),
            Switch(danger: true, leaving: false), Next);
        Step("WaitCharacter_1", Block).Orders("Dress_031", Next);
        Step("ConsumeItem_1", Unblock, Show("01"), Pause).Starts("BeretStorage_1", 0, Unpause, Close, Next);
        Finished(Release);
    }
}
