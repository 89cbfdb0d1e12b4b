namespace Amberlyn.Data;

/// <summary>Gives the player a reward on each day on which the game is played.</summary>
public interface IDailyRewardsDataProvider : IService
{
    /// <summary>Raised when a new day begins and when the day's reward is taken.</summary>
    event Action? RewardUpdated;

    bool DailyRewardAvailable { get; }

    /// <summary>Index of the next reward in the list of the balance.</summary>
    int LastDailyRewardId { get; }

    bool DailyRewardsUnlocked { get; }

    /// <summary>Seconds until the next reward; 0 if one can be taken now.</summary>
    double GetRewardTimeleft { get; }

    /// <summary>Called by a developer command, but does nothing.</summary>
    void ForceDailyReward();

    /// <summary>Gives the day's reward. Does nothing if it has been taken or rewards are still locked.</summary>
    /// <param name="showFeedback">Called with what the player has received.</param>
    void GiveDailyReward(DailyRewardFeedback? showFeedback = null);

    /// <summary>
    /// Publishes a <c>DailyRewardActivationMessage</c>, unless it was already published for today's reward. Only the first call after the start of
    /// the game has an effect.
    /// </summary>
    void ReportRewardsActivation();

    /// <summary>Begins a new day at midnight. Called in every frame of the map.</summary>
    void Update();
}

public delegate void DailyRewardFeedback(int coins, int gems, string boosterId, int boosters);
