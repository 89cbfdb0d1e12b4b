using Amberlyn.Data.Balance;

namespace Amberlyn.Data;

/// <summary>Names a tier: its city, shop and level. All numbers count from 0.</summary>
public readonly record struct PlayerPlace(string City, int Segment, int Level, int Tier);

/// <summary>Holds where the player is, and the values that one scene hands to the next.</summary>
public interface IGameInstance : IService
{
    /// <summary>Whether this version of the game may be played.</summary>
    bool VersionEnabled { get; set; }

    string SessionId { get; }

    /// <summary>Number of windows that pause the game. After a change of scene, only those of store and adverts still count.</summary>
    int SmartPause { get; set; }

    /// <summary>
    /// Whether the player has declined to load saves from the cloud. Always true, so that the game uploads saves but never loads them.
    /// </summary>
    bool CloudSavesRejected { get; set; }

    ContextId CurrentContext { get; set; }

    /// <summary>Current city, segment, level and tier in one value.</summary>
    PlayerPlace Current { get; set; }

    string CurrentCity { get; set; }

    int CurrentSegment { get; set; }

    int CurrentLevel { get; set; }

    int CurrentLevelTier { get; set; }

    bool LastGameWin { get; set; }

    /// <summary>Booster that the booster shop shows. Set before the shop opens.</summary>
    string? CurrentBooster { get; set; }

    /// <summary>Number of passes that the player has just won; 0 once the map has shown them.</summary>
    int PassReceivedCount { get; set; }

    int PassReceivedSegment { get; set; }

    int PassReceivedLevel { get; set; }

    int StartPackSegment { get; set; }

    int StartPackLevel { get; set; }

    /// <summary>
    /// Station that the next window is about. The upgrades open with it selected, and the window that exchanges gems for coins calculates the price
    /// of its upgrade. Null if the upgrades may choose.
    /// </summary>
    string? SelectedShopEntity { get; set; }

    /// <summary>Returns the current city, shop, level and tier, for example "City_1-0-3-1".</summary>
    string GetLevelIdentifier();

    /// <summary>
    /// Level from whose card the upgrade shop was opened. The shop recommends upgrades for this level. -1: the shop was opened in another way.
    /// </summary>
    int OpenShopFromLevelIndex { get; set; }

    /// <summary>Gems that the player gets as a gift after an update of the game; 0: none.</summary>
    int AppUpgradeRewards { get; set; }

    /// <summary>Whether the upgrades have already been open on this visit to the map. They then do not open by themselves.</summary>
    bool BlockOpenShopAutomaticly { get; set; }

    bool BlockOpenLevelAutomaticly { get; set; }

    /// <summary>Name of the scene with the current city's map.</summary>
    string CurrentMap { get; }

    bool IsCurrentBonusLevel { get; set; }

    /// <summary>Returns the given city, or the current one if it is null or empty.</summary>
    string GetCurrentCityID(string? cityId);

    /// <summary>Returns the given shop, or the current one for -1.</summary>
    int GetCurrentSegmentIndex(int segmentIndex);

    /// <summary>Rewards of the level that the player has just won; empty once the map has shown them.</summary>
    List<RewardData> CurrentCompletelLevelReward { get; set; }

    /// <summary>Slot whose garments the wardrobe offers.</summary>
    GarmentType CurrentWardrobeGarmentType { get; set; }
}
