using Amberlyn.Data.Balance;

namespace Amberlyn.Data.Saves;

/// <summary>What the player has and has done, whatever the city. Key names, odd spellings included, are what stored files hold.</summary>
public sealed class CommonData : ISavedRecord
{
    public int Version { get; set; } = Consts.App.SavesVersion;

    public int CoinsSpent { get; set; }

    public int GemsSpent { get; set; }

    public double NextLifeRestoreTimestamp { get; set; }

    public double InfiniteLifesTimestamp { get; set; }

    public TutorialData Tutorial { get; set; } = new();

    /// <summary>How many of each booster the player owns.</summary>
    public OrderedDictionary<string, int> AvailableBoosters { get; set; } = [];

    public SocialData Social { get; set; } = new();

    /// <summary>One for each tier that was completed for the first time.</summary>
    public uint CompletedLevels { get; set; }

    /// <summary>Every gain and every spending of coins, in any city. Also tells which of two copies of a save is newer.</summary>
    public uint CoinsChanges { get; set; }

    public uint GemsChanges { get; set; }

    /// <summary>The version of the game that may not be played any more.</summary>
    public string? DisabledGameVersion { get; set; }

    /// <summary>Place of the next daily reward in the list.</summary>
    public int LastDailyRewardId { get; set; }

    public int LastReportedDailyRewardId { get; set; }

    public double LastDailyRewardTimestamp { get; set; }

    /// <summary>The booster drawn for the coming daily reward.</summary>
    public string? LastDailyRewardBoosterId { get; set; }

    public double LevelWinAdWatchedTimestamp { get; set; }

    public double DeliveryAdWatchedTimestamp { get; set; }

    /// <summary>Local day of the month.</summary>
    public int LevelWinAdWatchedDay { get; set; }

    public int LevelsSinceClientLost { get; set; }

    public int LevelsSinceItemBroken { get; set; }

    public int LevelsSinceItemThrown { get; set; }

    public int LevelsWonInARow { get; set; }

    /// <summary>The time of every won level.</summary>
    public List<double> LevelsWon { get; set; } = [];

    public double PlayingEveryDayScince { get; set; }

    /// <summary>When the game was last left.</summary>
    public double LastVisit { get; set; }

    public string? PromotionGroupID { get; set; }

    public string? PromotionState { get; set; }

    public string? NextPromotion { get; set; }

    public List<string>? BoughtPromotions { get; set; }

    public double PromotionStateEndTime { get; set; }

    public double SupportPromoEndTime { get; set; }

    /// <summary>Store id of the support offer that waits.</summary>
    public string? SupportPromoNeeded { get; set; }

    public List<string>? SupportPromosUnavailable { get; set; }

    public OrderedDictionary<string, int>? PromotionsActivationsCount { get; set; }

    public int PromoPopUpOpensByPlayerCount { get; set; }

    public int PromoPopUpClosesByPlayerCount { get; set; }

    /// <summary>Boosters whose free last chance has been used.</summary>
    public List<string>? UsedFreeLastChances { get; set; }

    public int BankWindowOpensByPlayerCount { get; set; }

    public int BankWindowClosesByPlayerCount { get; set; }

    public int IAPsBoughtCount { get; set; }

    public AchievementsProgressionData? AchievementsProgressionData { get; set; }

    /// <summary>The active daily task.</summary>
    public DailyTaskProgressionData? DailyTaskProgressionData { get; set; }

    public bool IsDailyTasksActivated { get; set; }

    /// <summary>Still owed to the player.</summary>
    public List<IAPPayoutData>? PayoutsDebt { get; set; }

    public double LastBankAdWatchedTimestamp { get; set; }

    public List<string> CompletedNarratives { get; set; } = [];

    public List<string> CompletePhotosessions { get; set; } = [];

    public WardrobeCollectionData WardrobeCollectionData { get; set; } = new();

    /// <summary>Only saves older than version 9 have coins here; now every city has its own.</summary>
    public int Coins { get; set; }

    public int Gems { get; set; }

    public int Lives { get; set; } = 5;
}

public sealed class TutorialData
{
    public List<string> CompletedTutorials { get; set; } = [];
}

public sealed class SocialData
{
    public bool LoginSuggested { get; set; }

    public string? UserName { get; set; }
}
