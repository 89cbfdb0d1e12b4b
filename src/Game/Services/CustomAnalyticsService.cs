namespace Amberlyn.Services;

/// <summary>Tells nobody yet: the game's log shows what would be sent.</summary>
public sealed class CustomAnalyticsService : IAnalytics
{
    public void Init() { }

    public void RemoteConfigEventStartedEvent(string balanceId, string eventName) =>
        Log.Info($"Analytics: remote_config_event_started {eventName} ({balanceId})");
}
