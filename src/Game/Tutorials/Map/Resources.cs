namespace Amberlyn.Tutorials.Map;

/// <summary>The first time that a life is missing, unless something else is being taught.</summary>
public sealed class MapTutorialStateLostEnergy : MapTutorialBaseState
{
    protected override void Script()
    {
        Root(() =>
        {
            if (_commonDataProvider.IsFullLives || _tutorialService.CountActiveTutorials() > 0) return;
            Activate();
            Next();
        });
        Step("LostEnergy_1", Show("01")).OnClosed(Next);
        Step("LostEnergy_2", Show("02")).OnClosed(Next);
        Finished();
    }
}

public sealed class MapTutorialStateGems : MapTutorialBaseState
{
    protected override void Script()
    {
        Root(Activate, Next);
        Step("Idle").On<MapMainStateStartMessage>(Next);
        Step("ShowGems", Show("01")).OnClosed(Next);
        Step("ShowBuyButton", Show("02")).On<OpenBankMessage>(Close, Next);
        Finished();
    }
}

public sealed class MapTutorialStateBoosterSuperIron() : NewBooster(Consts.Boosters.SuperIron, 3);

public sealed class MapTutorialStateBoosterSkipWorktime() : NewBooster(Consts.Boosters.SkipWorktime, 2);

/// <summary>A booster can be chosen before a level; the first ones are a present.</summary>
public abstract class NewBooster(string booster, int present) : MapTutorialBaseState
{
    protected override void Script()
    {
        Root(Activate, Give, Next);
        Step("Idle").On<MapMainStateStartMessage>(ChooseLevel, Next);
        Step("WaitForm").On<LevelStartOpenedMessage>(Next);
        Step("ShowBooster", Show("01")).On<SelectedBoosterMessage>(it => it.Id == booster, Close, Next);
        Finished();
    }

    protected void Give()
    {
        if (_boostersProvider.GetBoosterAvailableCount(booster) == 0) _boostersProvider.AddAvailableBooster(booster, present);
    }
}

/// <summary>The very first booster: nothing else can be pressed until its tile is there.</summary>
public sealed class MapTutorialStateBoosterExtraCoins() : NewBooster(Consts.Boosters.ExtraCoins, 3)
{
    protected override void Script()
    {
        Root(Activate, Block, Next);
        Step("Idle").On<MapMainStateStartMessage>(Give, ChooseLevel, Next);
        Step("WaitBooster").On<ShownBoosterMessage>(static it => it.Id == Consts.Boosters.ExtraCoins, Next);
        Step("UseBooster", Unblock, Show("01")).On<SelectedBoosterMessage>(static it => it.Id == Consts.Boosters.ExtraCoins, Close, Next);
        Finished();
    }
}
