using Amberlyn.CityMap.Pins;
using Amberlyn.Data.Balance;
using Amberlyn.Meta.Upgrades;

namespace Amberlyn.Tutorials.Map;

/// <summary>A lesson on the city map. It has a level, whose card it often opens, and sees to it that the player can pay for what it asks.</summary>
public abstract class MapTutorialBaseState : TutorialBaseState
{
    private MapLevel? _mapLevel;

    protected int SegmentIndex { get; private set; }

    protected int LevelIndex { get; private set; }

    protected TutorialLevelData? LevelData { get; private set; }

    protected MapLevel? GetMapLevel => _mapLevel ??= _mapSceneSystem.MapView?.FindLevel(SegmentIndex, LevelIndex);

    private protected static string City => _gameInstance.CurrentCity;

    /// <summary>The window may have become narrow, and the map scrolls only between lessons.</summary>
    internal override void BringIntoView(Identity target)
    {
        if (_mapSceneSystem is { MapView.Scroll.ScrollPivot: var map } && target.Node.IsWithin(map))
            _mapSceneSystem.ScrollToPosition(target.Position, 0.5f);
    }

    protected override void OnInitialized()
    {
        LevelData = _dataService.TutorialData.MapStates.FirstOrDefault(state => state.Id == Id)?.LevelData;
        if (LevelData is null) return;
        _mapDataProvider.GetMapAddressFromLevelNumber(City, LevelData.LevelNumber, out var segment, out var level);
        (SegmentIndex, LevelIndex) = (segment, level);
    }

    protected Step Finished(params Action[] enter) => Step(BaseStates.Finished, [.. enter, Complete, Deactivate]);

    /// <summary>Until the card of the chosen level is there, nobody can close it again.</summary>
    protected Step WaitForCard(string name = "WaitForm") => Step(name, Block).On<LevelStartOpenedMessage>(Unblock, Next);

    /// <summary>Opens the card of the lesson's level, as if its pin had been tapped.</summary>
    protected void ChooseLevel() => Choose(GetMapLevel);

    protected void ChooseLastLevel() => Choose(_mapSceneSystem.MapView?.LastPlayableLevel);

    /// <summary>A pin that is not there cannot be waited for.</summary>
    protected void Choose(MapLevel? pin)
    {
        if (pin is not null)
        {
            MessageRouter.Publish(new ChooseLevelMessage(pin));
            return;
        }
        Log.Warning($"{Id}: there is no pin for its level");
        Unblock();
        Go(BaseStates.Finished)();
    }

    /// <summary>None when it is not there; one that closes is there to the end.</summary>
    private protected static Form? FindWindow(string name) => IdentityManager.GetIdentityComponent<Form>("UI_Form", name);

    protected static void OpenUpgrades() => MessageRouter.Publish(new LoadShopMessage());

    protected static Action Scroll(string item, bool select) => () => MessageRouter.Publish(new ScrollShopUpgradesItemsMessage(item, select));

    /// <summary>Whether the row of a station offers an upgrade now. What has been bought before, or is on its way, cannot be waited for.</summary>
    private protected static bool CanUpgrade(string item) =>
        IdentityManager.GetIdentityComponent<UIShopUpgradesItem>("ShopRow_" + item, "ShopRow") is { State: ShopUpgradesItemState.Available } &&
        !_entitiesDataProvider.CompletedDeliveries.Any(shop => shop.ContainsKey(item));

    /// <summary>Gives what the player lacks for the next upgrade.</summary>
    protected static Action TopUp(string item) => () =>
    {
        if (FindNextUpgrade(item)?.Price is not { } price) return;
        if (_commonDataProvider.Coins < price.Coins)
            _commonDataProvider.CoinsAccrual(City, price.Coins - _commonDataProvider.Coins, AccrualType.Tutorial);
        TopUpGems(price.Gems);
    };

    protected static void AddResourcesForBooster(string booster) => TopUpGems(_boostersProvider.GetBoosterPrice(booster));

    /// <summary>Rows appear one after the other: before all are there, none can be chosen.</summary>
    protected static Step OnUpgradesReady(Step step, params Action[] then)
    {
        bool isOpen = false, isLoaded = false;
        return step.On<ShopUpgradesOpenedMessage>(_ => (isOpen = true) && isLoaded, then)
            .On<ShopUpgradesItemsLoadedMessage>(_ => (isLoaded = true) && isOpen, then);
    }

    protected Identity? GetPointerIdentity(string step) => _tutorialService.GetStepData(step)?.Pointer?.Identity is { } target
        ? IdentityManager.GetIdentity(target.Group, target.Id, target.Index, target.UseRegex) : null;

    private static EntityUpgradeData? FindNextUpgrade(string item) =>
        _entitiesDataProvider.GetEntityUpgradeData(City, item, _entitiesDataProvider.GetEntityUpgradeLevel(City, item) + 1);

    private static void TopUpGems(int price)
    {
        if (_commonDataProvider.Gems < price) _commonDataProvider.GemsAccrual(price - _commonDataProvider.Gems, AccrualType.Tutorial);
    }
}
