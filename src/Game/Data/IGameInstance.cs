using Amberlyn.Data.Balance;

namespace Amberlyn.Data;

/// <summary>One tier of one level of one shop of one city.</summary>
public readonly record struct PlayerPlace(string City, int Segment, int Level, int Tier);

/// <summary>Where the player is, and what one scene leaves for the next.</summary>
public interface IGameInstance : IService
{
    /// <summary>False when this version of the game may not be played any more.</summary>
    bool VersionEnabled { get; set; }

    string SessionId { get; }

    /// <summary>How many windows hold the game; time runs at 0. A scene switch sets it to 0.</summary>
    int SmartPause { get; set; }

    /// <summary>Always true: saves are uploaded, never taken back.</summary>
    bool CloudSavesRejected { get; set; }

    ContextId CurrentContext { get; set; }

    /// <summary>The four values below in one.</summary>
    PlayerPlace Current { get; set; }

    string CurrentCity { get; set; }

    int CurrentSegment { get; set; }

    int CurrentLevel { get; set; }

    int CurrentLevelTier { get; set; }

    bool LastGameWin { get; set; }

    /// <summary>The booster chosen for the coming level.</summary>
    string? CurrentBooster { get; set; }

    /// <summary>Passes just won, for the map to show.</summary>
    int PassReceivedCount { get; set; }

    int PassReceivedSegment { get; set; }

    int PassReceivedLevel { get; set; }

    int StartPackSegment { get; set; }

    int StartPackLevel { get; set; }

    string? SelectedShopEntity { get; set; }

    /// <summary>City, segment, level and tier, joined by hyphens.</summary>
    string GetLevelIdentifier();

    int OpenShopFromLevelIndex { get; set; }

    /// <summary>Gems owed after an update of the game.</summary>
    int AppUpgradeRewards { get; set; }

    bool BlockOpenShopAutomaticly { get; set; }

    bool BlockOpenLevelAutomaticly { get; set; }

    /// <summary>The scene of the current city's map.</summary>
    string CurrentMap { get; }

    bool IsCurrentBonusLevel { get; set; }

    /// <summary>The given city, or the current one when none is given.</summary>
    string GetCurrentCityID(string? cityId);

    /// <summary>The given segment, or the current one for -1.</summary>
    int GetCurrentSegmentIndex(int segmentIndex);

    /// <summary>Rewards of the level just completed, for the map to show.</summary>
    List<RewardData> CurrentCompletelLevelReward { get; set; }

    /// <summary>The slot shown in the wardrobe.</summary>
    GarmentType CurrentWardrobeGarmentType { get; set; }
}
