using Amberlyn.Data.Progress;

namespace Amberlyn.Services;

/// <content>Chooses the times of the reminders: between 9:00 and 22:00 local time, and no more than two in the same hour.</content>
public sealed partial class NotificationsService
{
    private const int MaxInAnHour = 2;

    private static readonly TimeSpan Morning = TimeSpan.FromHours(9), Night = TimeSpan.FromHours(22);

    private readonly List<DateTimeOffset> _scheduledNotifications = [];

    internal DateTimeOffset GetSuitableTime(DateTimeOffset time)
    {
        if (time.TimeOfDay < Morning) time += Morning - time.TimeOfDay;
        else if (time.TimeOfDay > Night) time += TimeSpan.FromDays(1) + Morning - time.TimeOfDay;
        var sameHour = 0;
        foreach (var other in _scheduledNotifications)
            if ((other.Date, other.Hour) == (time.Date, time.Hour) && ++sameHour >= MaxInAnHour) time = GetSuitableTime(time.AddHours(1));
        return time;
    }

    private void ScheduleAll()
    {
        var now = World.Clock.Local;
        ScheduleUpdate(GetSuitableTime(now.AddDays(24)));
        ScheduleNextDailyBonus(now);
        if (_promotionsDataProvider.CurrentState == PromotionState.Shown)
        {
            var end = World.Clock.ToLocal(DateTimeUtility.FromUnixTimestamp(_promotionsDataProvider.CurrentStateEndTime));
            // Skip the reminder if the offer would be over by then: at night, reminders are put off until the morning.
            if (GetSuitableTime(end.AddHours(-1)) is var time && time < end) SchedulePromo(time);
        }
        if (_commonDataProvider is { Lives: < 1, FullLivesRestoringTime: > 0 and var seconds })
            ScheduleLives(GetSuitableTime(now.AddSeconds(seconds)));
        // There is one reminder for all deliveries. They are listed roughly in order of purchase, so most of them have probably arrived when one near
        // the end of the list does.
        var deliveries = _entitiesDataProvider.GetOngoingDeliveries();
        if (deliveries.Count > 0) ScheduleDelivery(GetSuitableTime(deliveries[(int)Math.Ceiling(deliveries.Count * 0.75) - 1]));
    }

    private void ScheduleNextDailyBonus(DateTimeOffset now)
    {
        if (!_dailyRewardsDataProvider.DailyRewardsUnlocked) return;
        var isMorning = now.TimeOfDay < Morning;
        // Before nine o'clock, announce today's reward at nine, or nothing if it has been taken. Later, announce the next reward at nine tomorrow, or
        // nothing if today's is still available.
        if (isMorning != _dailyRewardsDataProvider.DailyRewardAvailable) return;
        var day = isMorning ? now : now.AddDays(1);
        ScheduleDailyBonus(GetSuitableTime(day - day.TimeOfDay + Morning), _dailyRewardsDataProvider.LastDailyRewardId < EarlyDays);
    }
}
