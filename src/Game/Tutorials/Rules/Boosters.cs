using Amberlyn.Data.Balance;

namespace Amberlyn.Tutorials.Rules;

/// <summary>
/// Explains macarons. Three customers come at once, and one of them is nearly out of patience. A player who has no macaron gets one for
/// free.
/// </summary>
public sealed class GameTutorialStateBoosterMacaron : LevelLesson
{
    private const int CharactersCount = 3;
    private const string BoosterId = Consts.Boosters.Macaron;

    protected override void Script()
    {
        Root(() =>
        {
            if (!LetIn()) return;
            Block();
            Next();
        });
        Step("Idle").OrdersWhere(static it => it.Character?.Identity.Index == 0, Next);
        Step("ShowProgress", Unblock, Pause, Show("01")).OnClosed(Next);
        Step("ShowBooster", Show("02"), () =>
        {
            if (_boostersProvider.GetBoosterAvailableCount(BoosterId) > 0) Go("UseBooster")();
        }).On<OpenShopBoostersMessage>(static it => it.BoosterId == BoosterId, Close, SetFree(BoosterId, true), Next);
        // Block input until the shop for boosters has opened. If the player closed it while it was still opening, the lesson would wait forever with
        // the game paused.
        Step("WaitForm", Block).On<ShopBoostersOpenedMessage>(static it => it.BoosterId == BoosterId, Unblock, Next);
        Step("BuyBooster", Show("03")).On<BoosterAccrualMessage>(static it => it.Id == BoosterId, Close, Next);
        Step("UseBooster", Show("04")).On<UsedBoosterMessage>(static it => it.Id == BoosterId, Close, Unpause, Next);
        Finished(SetFree(BoosterId, false));
    }

    private static bool LetIn()
    {
        if (FindLevel(OrderLevelType.Medium) is not { } medium || FindLevel(OrderLevelType.Low) is not { } low) return false;
        var customers = _charactersSystem.CreateCharacters(CharactersCount);
        if (customers.Count != CharactersCount)
        {
            Log.Error($"Expected {CharactersCount} characters!");
            return false;
        }
        foreach (var customer in customers)
        {
            customer.ForceMoveToTarget(true);
            customer.Progress = customer.Identity.Index == 0 ? low.Progress : medium.Progress + 0.05f;
        }
        return true;
    }

    private static OrderLevelData? FindLevel(OrderLevelType type)
    {
        var found = _dataService.WorldCommonData.OrderLevels.FirstOrDefault(level => level.Type == type);
        if (found is null) Log.Error($"Expected {type} order level!");
        return found;
    }
}

/// <summary>
/// Explains combos: three orders are served in a row. Nothing uses it yet, because it needs a shop with certain stations and customers.
/// </summary>
public sealed class GameTutorialStateComboOrders : LevelLesson
{
    private const float DelayBetweenItems = 0.5f;

    private static readonly string[] OrderIds = ["Dress_01", "Dress_11", "Shoes_02"];

    public override bool AutoActivate => false;

    protected override void Script()
    {
        Sleep();
        Step("Intro", Pause, After(1, Unblock, Show("01"))).OnClosed(Unpause, Next);
        Step("WaitCharacters", IgnoreTaps("DressDummy_1", 1), IgnoreTaps("DressDummy_1", 2), IgnoreTaps("ShoesDummy_2", 1), Block)
            .On<CharacterOrdersShownMessage>(static it => it.Character?.Identity.Index == 1 && AreWanted, Next)
            .On<CharacterOrdersShownMessage>(static it => it.Character?.Identity.Index == 1, static () => Log.Error("Unexpected orders!"));
        Step("FirstOrder", Unblock, TakeTaps("DressDummy_1", 1), Show("02")).On<EntityUsedMessage>(Is("DressDummy_1", 1, 0), Close, Next);
        Step("WaitFirstOrder", Block, After(DelayBetweenItems, Next));
        Step("SecondOrder", Unblock, TakeTaps("DressDummy_1", 2), Pause, Show("03")).On<EntityUsedMessage>(Is("DressDummy_1", 2, 1), Close, Next);
        Step("WaitSecondOrder", Block, Unpause, After(DelayBetweenItems, Next));
        Step("ThirdOrder", Unblock, TakeTaps("ShoesDummy_2", 1), Pause, Show("04")).On<EntityUsedMessage>(Is("ShoesDummy_2", 1, 2), Close, Next);
        Step("WaitThirdOrder", Unpause, After(0.3f, Next));
        Step("ComboPanel", Pause, Show("05")).OnClosed(Next);
        Step("TargetPanel", Show("06")).OnClosed(Unpause, Next);
        Finished(Switch(patience: true));
    }

    private static bool AreWanted => !OrderIds.Except(_charactersSystem.Characters.SelectMany(static customer => customer.Orders)).Any();

    private static Func<EntityUsedMessage, bool> Is(string id, int index, int order) => it =>
        Is(it.Entity, id, index) && it.OrderId == OrderIds[order];
}

/// <summary>
/// Explains, before a last chance is offered, that better stations would have helped. Nothing uses it yet, because no code publishes
/// <see cref="LastChanceOpenMessage"/>.
/// </summary>
public sealed class GameTutorialStateRecommendationsNeed : LevelLesson
{
    protected override void Script()
    {
        Watch();
        Step("Idle").On<LastChanceOpenMessage>(static _ => IsThereAny, Activate, Pause, Next).On<LastChanceOpenMessage>(Deactivate);
        Step("ShowInfo", Show("01")).OnClosed(Unpause, Next);
        Finished();
    }

    private static bool IsThereAny =>
        _levelDataProvider.GetRecommendationEntities(_gameInstance.CurrentCity, _gameInstance.CurrentSegment, _gameInstance.CurrentLevel).Count > 0;
}
