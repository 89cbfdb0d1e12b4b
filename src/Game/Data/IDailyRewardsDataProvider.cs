namespace Amberlyn.Data;

/// <summary>A reward for every day on which the player comes back.</summary>
public interface IDailyRewardsDataProvider : IService
{
    /// <summary>The reward of the day changed: a new day, or it was taken.</summary>
    event Action? RewardUpdated;

    bool DailyRewardAvailable { get; }

    /// <summary>Place of the next reward in the list, from 0.</summary>
    int LastDailyRewardId { get; }

    bool DailyRewardsUnlocked { get; }

    /// <summary>Seconds until a reward can be taken.</summary>
    double GetRewardTimeleft { get; }

    /// <summary>For a developer command; does nothing.</summary>
    void ForceDailyReward();

    /// <summary>Gives the reward that is due.</summary>
    void GiveDailyReward(DailyRewardFeedback? showFeedback = null);

    /// <summary>Tells once in a run which day's reward waits.</summary>
    void ReportRewardsActivation();

    /// <summary>Called in every frame of the map: notices midnight.</summary>
    void Update();
}

public delegate void DailyRewardFeedback(int coins, int gems, string boosterId, int boosters);
