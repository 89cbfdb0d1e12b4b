using Amberlyn.CityMap.Pins;
using Amberlyn.Data.Balance;
using Amberlyn.Meta.Upgrades;

namespace Amberlyn.Tutorials.Map;

/// <summary>
/// Base of the lessons on the city map and in the lobby. Most belong to a level and can open its card. If the player should buy something,
/// the lesson can add the missing coins and gems.
/// </summary>
public abstract class MapTutorialBaseState : TutorialBaseState
{
    private MapLevel? _mapLevel;

    protected int SegmentIndex { get; private set; }

    protected int LevelIndex { get; private set; }

    protected TutorialLevelData? LevelData { get; private set; }

    protected MapLevel? GetMapLevel => _mapLevel ??= _mapSceneSystem.MapView?.FindLevel(SegmentIndex, LevelIndex);

    private protected static string City => _gameInstance.CurrentCity;

    /// <summary>Scrolls the map to the target, which may have left the screen when the player made the window narrower.</summary>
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

    /// <summary>
    /// Waits until the card of the chosen level is open. Input is blocked until then, so that the player cannot close the card too early.
    /// </summary>
    protected Step WaitForCard(string name = "WaitForm") => Step(name, Block).On<LevelStartOpenedMessage>(Unblock, Next);

    /// <summary>Opens the card of the lesson's level, as if its pin had been tapped.</summary>
    protected void ChooseLevel() => Choose(GetMapLevel);

    protected void ChooseLastLevel() => Choose(_mapSceneSystem.MapView?.LastPlayableLevel);

    /// <summary>Opens the card of a level. If its pin is null, ends the lesson, which would otherwise wait for the card forever.</summary>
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

    /// <summary>Returns the window with this name; null if there is none. A window that is closing counts until it has disappeared.</summary>
    private protected static Form? FindWindow(string name) => IdentityManager.GetIdentityComponent<Form>("UI_Form", name);

    /// <summary>Lets the upgrades open with this entity selected. Otherwise the player would see another one for a moment.</summary>
    protected static Action Preselect(string item) => () => _gameInstance.SelectedShopEntity = item;

    protected static void OpenUpgrades() => MessageRouter.Publish(new LoadShopMessage());

    protected static Action Scroll(string item, bool select) => () => MessageRouter.Publish(new ScrollShopUpgradesItemsMessage(item, select));

    /// <summary>Returns true if the player can buy an upgrade of this entity now. If not, a lesson must not wait for the purchase.</summary>
    private protected static bool CanUpgrade(string item) =>
        IdentityManager.GetIdentityComponent<UIShopUpgradesItem>("ShopRow_" + item, "ShopRow") is { State: ShopUpgradesItemState.Available } &&
        !_entitiesDataProvider.CompletedDeliveries.Any(shop => shop.ContainsKey(item));

    /// <summary>Gives the player the missing coins and gems for the next upgrade of an entity.</summary>
    protected static Action TopUp(string item) => () =>
    {
        if (FindNextUpgrade(item)?.Price is not { } price) return;
        if (_commonDataProvider.Coins < price.Coins)
            _commonDataProvider.CoinsAccrual(City, price.Coins - _commonDataProvider.Coins, AccrualType.Tutorial);
        TopUpGems(price.Gems);
    };

    protected static void AddResourcesForBooster(string booster) => TopUpGems(_boostersProvider.GetBoosterPrice(booster));

    /// <summary>Runs actions when the upgrades are open and all their rows have appeared. Before that, a lesson cannot select a row.</summary>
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
