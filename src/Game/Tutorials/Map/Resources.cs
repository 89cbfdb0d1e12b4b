using Amberlyn.Meta.Bank;

namespace Amberlyn.Tutorials.Map;

/// <summary>Explains lives when the player has lost one for the first time, unless another lesson is active.</summary>
public sealed class MapTutorialStateLostEnergy : MapTutorialBaseState
{
    protected override void Script()
    {
        Root().On<MapMainStateStartMessage>(
            static _ => !_commonDataProvider.IsFullLives && _tutorialService.CountActiveTutorials() == 0, Activate, Next);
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

/// <summary>
/// Explains that the bank also sells boosters; the first ones are free. Nothing uses it yet: its last step waits for a tab that the bank
/// does not have.
/// </summary>
public sealed class MapTutorialStateBuyBooster : MapTutorialBaseState
{
    private const string BoosterID = Consts.Boosters.ExtraCoins;
    private const int BoosterBuyCount = 2, GemsTabIndex = 2;

    private string _oldPrice = "";

    public override bool AutoActivate => true;

    private static UIBankItem? BankItem => IdentityManager.GetIdentity("UIBankItems", BoosterID)?.Node.Get<UIBankItem>();

    protected override void Script()
    {
        Root(Block, Next);
        Step("Idle").On<MapMainStateStartMessage>(Next);
        Step("ShowButton", Unblock, Show("01")).On<BankWindowOpenedMessage>(Close, Next);
        Step("BuyBooster", Block, After(1, Unblock, Show("02"), Offer, SetFree(BoosterID, true)))
            .On<BoosterAccrualMessage>(static it => it.Id == BoosterID, Give, SetFree(BoosterID, false), Next);
        Step("OpenGems", Show("03")).On<BankTabOpenMessage>(static it => it.TabIndex == GemsTabIndex, Next);
        Step(BaseStates.Finished, Close, Complete);
    }

    private void Offer()
    {
        if (BankItem is not { } item) return;
        _oldPrice = item.PriceText.Text;
        item.PriceText.Term = ScriptTerms.FREE;
        item.PriceIcon.Active = false;
    }

    private void Give()
    {
        _boostersProvider.AddAvailableBooster(BoosterID, BoosterBuyCount);
        if (BankItem is not { } item) return;
        item.PriceText.Text = _oldPrice;
        item.PriceIcon.Active = true;
    }
}

public sealed class MapTutorialStateBoosterSuperIron() : NewBooster(Consts.Boosters.SuperIron);

public sealed class MapTutorialStateBoosterSkipWorktime() : NewBooster(Consts.Boosters.SkipWorktime);

/// <summary>Gives the player the first boosters of a new kind, and explains that they can be chosen before a level.</summary>
public abstract class NewBooster(string booster) : MapTutorialBaseState
{
    protected override void Script()
    {
        Root(Activate, Give, Next);
        Step("Idle").On<MapMainStateStartMessage>(ChooseLevel, Next);
        WaitForCard();
        Step("ShowBooster", Show("01")).On<SelectedBoosterMessage>(it => it.Id == booster, Close, Next);
        Finished();
    }

    protected void Give() => _boostersProvider.GivePresent(booster);
}

/// <summary>Explains the very first booster. Input is blocked until the booster has appeared on the level's card.</summary>
public sealed class MapTutorialStateBoosterExtraCoins() : NewBooster(Consts.Boosters.ExtraCoins)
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
