namespace Amberlyn.Tutorials.Products;

/// <summary>Explains three orders: a plain wedding dress, one with organza, and a veil.</summary>
public sealed class GameTutorialStateProductionWeddingDresses : LevelLesson
{
    protected override void Script()
    {
        Root(Hold, Next);
        Step("Step_1", Block, Pause, Show("01")).OnClosed(Unpause, Next);
        Step("Step_2").Orders("Dress_01", Next);
        Step("Step_3", Pause, Unblock, Show("02")).OnClosed(Unpause, Next);
        Step("Step_4", Pause, Unblock, Show("03")).HandsOn("DressStorage_1", LevelSteps.Any, Next).Leave(Unpause, Close);
        Step("Step_5", Block, Show("04")).Ends("Steamer_1", 1, WhenRead(Next)).Leave(Close);
        Step("Step_6", Unblock, Show("05"), PauseSoon).Finishes("Steamer_1", 1, Next).Leave(Unpause, Close);
        Step("Step_7", Show("06"), PauseSoon).Sold("Dress_01", Next).Leave(Unpause, Close);
        Step("Step_8", Block).Orders("Dress_12", Next).Leave(Unblock);
        Step("Step_9", Pause, Show("07")).OnClosed(Unpause, Next);
        Step("Step_10", Pause, Show("08")).HandsOn("DressStorage_1", LevelSteps.Any, Next).Leave(Unpause, Close);
        Step("Step_11", Pause, Show("09")).Starts("OrganzaBox_1", LevelSteps.Any, Next).Leave(Unpause, Close);
        Step("Step_12", Block).Ends("Steamer_1", 1, Next).Leave(Unblock);
        Step("Step_13", PauseSoon, Show("10")).Finishes("Steamer_1", 1, Next).Leave(Unpause, Close);
        Step("Step_14", PauseSoon, Show("11")).HandsOn("ClothDummy_1", 1, Next).Leave(Unpause, Close);
        Step("Step_15", Show("12"), Pause).Sold("Dress_12", Next).Leave(Unpause, Close);
        Step("Step_16", Block).Orders("Dress_21", Next).Leave(Unblock);
        Step("Step_17", Pause, Show("13")).OnClosed(Unpause, Next);
        Step("Step_18", Pause, Show("14")).Starts("DressStorage_2", LevelSteps.Any, Next).Leave(Unpause, Close);
        Finished(Release, Close);
    }
}

public sealed class GameTutorialStateProductionLaceWeddingDresses : LevelLesson
{
    protected override void Script()
    {
        Root(PutSteamed("Steamer_1", "DressStorage_1", "Dress_1"), Hold, Next);
        Step("Step_1", Block).Orders("Dress_02", Next);
        Step("Step_2", Pause, Unblock, Show("01")).OnClosed(Unpause, Next);
        Step("Step_3", Pause, Unblock, Show("02")).Starts("LaceBox_1", LevelSteps.Any, Next).Leave(Unpause, Close);
        Step("Step_4", Block).Ends("LaceBox_1", LevelSteps.Any, Next).Leave(Unblock);
        Step("Step_5", Show("03")).HandsOn("ClothDummy_1", 1, Next).Leave(Close);
        Finished(Release, Close);
    }
}

public sealed class GameTutorialStateProductionBasqueWeddingDresses() : GownDecor("LaceBox_1", "Lace_1", "Dress_03", "BasqueStorage_1");

public sealed class GameTutorialStateProductionBowWeddingDresses() : GownDecor("OrganzaBox_1", "Organza_1", "Dress_13", "BowStorage_1");

/// <summary>Lets the player add a new decoration to a wedding dress. The dress and its cloth are ready at the start.</summary>
public abstract class GownDecor(string box, string cloth, string order, string storage) : LevelLesson
{
    protected override void Script()
    {
        Root(PutSteamed("Steamer_1", "DressStorage_1", "Dress_1"), Put("Steamer_1", box, cloth, chainSuffix: "_to_Steamer_1"), Hold, Next);
        Step("Step_1", Block).Orders(order, Next);
        Step("Step_2", Pause, Unblock, Show("01")).OnClosed(Unpause, Next);
        Step("Step_3", Pause, Unblock, Show("02")).Noted().HandsOn(storage, LevelSteps.Any, Next).Leave(Unpause, Close);
        Finished(Release, Close);
    }
}

public sealed class GameTutorialStateProductionDiamondsWeddingDresses() : VeilDecor("Dress_23", "DiamondsStorage_1", isNoted: true);

public sealed class GameTutorialStateProductionFlowersWeddingDresses() : VeilDecor("Dress_22", "FlowersStorage_1");

public abstract class VeilDecor(string order, string storage, bool isNoted = false) : LevelLesson
{
    protected override void Script()
    {
        Root(Put("DressDummy_1", "DressStorage_2", "Dress_2"), Hold, Next);
        Step("Step_1", Block).Orders(order, Next);
        var last = Step("Step_2", Pause, Unblock, Show("01"));
        if (isNoted) last.Noted();
        last.HandsOn(storage, LevelSteps.Any, Next).Leave(Unpause, Close);
        Finished(Release, Close);
    }
}

public sealed class GameTutorialStateProductionMakeupWeddingDresses : LevelLesson
{
    protected override void Script()
    {
        Root(Hold, Next);
        Step("Step_1", Block).Orders("Makeup_01", Next);
        Step("Step_2", Pause, Unblock, Show("01")).OnClosed(Unpause, Next);
        Step("Step_3", Pause, Unblock, Show("02")).On<EntityBeginInteractMessage>(static it => Is(it.Entity, "MakeupBox_1", 1), Next)
            .Leave(Unpause, Close);
        Step("Step_4", Block).Ends("MakeupBox_1", 1, Next).Leave(Unblock);
        Step("Step_5", PauseSoon, Show("03")).On<EntityEndInteractMessage>(static it => Is(it.Entity, "MakeupBox_1", 1), Next).Leave(Unpause, Close);
        Finished(Release, Close);
    }
}
