namespace Amberlyn.Data.Saves;

public sealed class AchievementsProgressionData
{
    public OrderedDictionary<string, AchievementProgress> AchievementsProgress { get; set; } = [];
}

public sealed class AchievementProgress
{
    public int Progress { get; set; }

    /// <summary>Whether the player must still be told about the grade, for each grade of the achievement.</summary>
    public bool[]? NotificationsNeeded { get; set; }

    /// <summary>Whether the reward can be taken, for each grade of the achievement.</summary>
    public bool[]? RewardsReady { get; set; }

    public int MaximumAchievedGrade { get; set; }
}

public sealed class DailyTaskProgressionData
{
    public enum DailyTaskStatus { InProgress, Done, RewardsRecieved, Failed }

    public DailyTaskStatus Status { get; set; }

    public string? Id { get; set; }

    public int Progress { get; set; }

    public string? CityId { get; set; }

    public int SegmentId { get; set; }

    public double ActivateTimestamp { get; set; }

    /// <summary>Local day of the month on which the task began.</summary>
    public int LocalActivateDay { get; set; }
}
