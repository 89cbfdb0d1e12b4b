using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>Progress towards the three grades of every achievement. Grades are places in its list, from 0.</summary>
public interface IAchievementsDataProvider : IService
{
    event Action? RewardTakenEvent;

    event Action<string>? ProgressChangedEvent;

    IReadOnlyDictionary<string, Achievement> Achievements { get; }

    /// <summary>Makes room in the save for every achievement that it does not know yet.</summary>
    void InitializeData();

    /// <summary>How many grades are reached, 0 to 3.</summary>
    int GetCurrentGrade(string key);

    int GetCurrentProgress(string key);

    int GetNextCondition(string key);

    /// <summary>Only upwards, but for achievements whose progress may be lost; reached grades always stay.</summary>
    void SetCurrentProgress(string key, int value);

    void AddCurrentProgress(string key, int value);

    /// <summary>Grades that the player has not been told of.</summary>
    List<(string Key, int Grade)> GetNeededNotifications();

    void NotificationShown(string key, int grade);

    /// <summary>Notes that a reward was taken; the caller pays it.</summary>
    void RewardTaken(string key, int grade);

    /// <summary>Of the lowest grade whose reward waits.</summary>
    IReadOnlyList<IAPPayoutData> GetCurrentReward(string key);

    /// <summary>The lowest grade whose reward waits, or -1.</summary>
    int GetCurrentRewardLevel(string key);

    bool IsAnyRewardReady();

    /// <summary>For developers: brings every achievement to one step before its next grade.</summary>
    void ChargeAchievements();

    bool IsRewardReady(string key, out int index);
}
