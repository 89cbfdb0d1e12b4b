using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>
/// The stations of the shops and what the player has made of them. No city and segment -1 stand for the current ones; upgrade
/// levels count from 1, and 0 is a station that the player does not have yet.
/// </summary>
public interface IEntitiesDataProvider : IService
{
    /// <summary>An entity has reached a new upgrade level.</summary>
    event Action<string>? CompletedDeliveriesDone;

    /// <summary>Finishing a delivery early costs nothing: a tutorial shows it.</summary>
    bool IsFreeDelivery { get; set; }

    OrderTipData? GetOrderTipData(string cityId, string orderId, int segmentIndex = -1);

    OrderTipData? GetEntityTipData(string cityId, string entityId, int segmentIndex = -1);

    IReadOnlyDictionary<string, OrderTipData>? GetWorkingTipData(string cityId, string entityId, int segmentIndex = -1);

    IReadOnlyDictionary<string, EntityData> GetDeclaredEntities(string cityId, int segmentIndex = -1);

    /// <summary>Raises every entity by the one free upgrade that playing this level gives; those raised, with their new levels.</summary>
    IReadOnlyDictionary<string, int> UnlockLevelEntities(string cityId, int segmentIndex, int levelIndex);

    /// <summary>What the player has, in the order in which it came; without data when the shop no longer knows it.</summary>
    OrderedDictionary<string, EntityData?> GetUnlockedEntities(string cityId, int segmentIndex = -1);

    /// <summary>What the shop offers to upgrade now.</summary>
    OrderedDictionary<string, EntityData> GetUpgradableEntities(string cityId, int segmentIndex = -1);

    int GetEntityUpgradeLevel(string cityId, string entityId, int segmentIndex = -1);

    /// <summary>Ends the delivery and raises the entity, together with those that its upgrade carries along. Levels never fall.</summary>
    void SetEntityUpgradeLevel(string cityId, string entityId, int upgradeLevel, int segmentIndex = -1);

    /// <summary>None when nothing is on its way.</summary>
    DeliveryInfo? GetEntityDeliveryInfo(string cityId, string entityId, int segmentIndex = -1);

    void StartEntityDelivery(string cityId, string entityId, int upgradeLevel, int segmentIndex = -1);

    /// <summary>Also true for one that has arrived and waits to be shown.</summary>
    bool IsEntityDeliveryStarted(string cityId, string entityId, int segmentIndex = -1);

    /// <summary>Lets a delivery arrive now; the caller takes the gems.</summary>
    bool ForceEntityDelivery(string cityId, string entityId, int segmentIndex = -1);

    /// <summary>In the current city.</summary>
    void SpeedUpEntityDelivery(string entityId, float seconds, int segmentIndex = -1);

    /// <summary>Called in every frame; works once a second.</summary>
    void UpdateDelivery();

    bool HasCompletedDeliveries { get; }

    /// <summary>What has arrived and waits to be shown: for each shop of the current city, entities and their new levels.</summary>
    IReadOnlyList<Dictionary<string, int>> CompletedDeliveries { get; }

    /// <summary>Always empty: what was finished early for gems has arrived like everything else.</summary>
    IReadOnlyList<Dictionary<string, int>> ForcedDeliveries { get; }

    EntityData? GetEntityData(string cityId, string entityId, int segmentIndex = -1);

    /// <summary>None for level 0 and beyond the last upgrade.</summary>
    EntityUpgradeData? GetEntityUpgradeData(string cityId, string entityId, int upgradeLevel, int segmentIndex = -1);

    bool CanCreateProduct(string cityId, string productId, string draftId, string componentId, int segmentIndex = -1);

    bool ComponentExists(string cityId, string componentId, int segmentIndex = -1);

    List<string> GetUnlockedProducts(string cityId, int segmentIndex = -1);

    /// <summary>Always empty: products come with stations, not with levels.</summary>
    IReadOnlyDictionary<string, int> GetProductsUnlockLevels(int segmentIndex = -1);

    /// <summary>What the player's stations make, by product. Upgrades count from the next scene on.</summary>
    IReadOnlyDictionary<string, ProductionData> GetAvailableProductions(string cityId, int segmentIndex = -1);

    IReadOnlyList<string> GetUpgradesOrder(string cityId, int segmentIndex = -1);

    /// <summary>When the deliveries of the current city arrive, in local time.</summary>
    List<DateTimeOffset> GetOngoingDeliveries();
}

/// <summary>Times in seconds, progress from 0 to 1, and the gems for which it would arrive now.</summary>
public readonly record struct DeliveryInfo(float TotalTime, float TimePassed, int ForceCompletePrice)
{
    public float TimeLeft => TotalTime - TimePassed;

    public float Progress => TotalTime > 0 ? TimePassed / TotalTime : 1;
}
