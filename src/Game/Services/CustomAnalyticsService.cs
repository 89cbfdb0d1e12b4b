namespace Amberlyn.Services;

/// <summary>Tells nobody yet: the game's log shows what would be sent.</summary>
public sealed class CustomAnalyticsService : IAnalytics
{
    public void Init() { }

    public void RemoteConfigEventStartedEvent(string balanceId, string eventName) =>
        Log.Info($"Analytics: remote_config_event_started {eventName} ({balanceId})");
}

/// <summary>Will turn the game's messages into events for <see cref="IAnalytics"/>; none are sent yet.</summary>
public sealed class SharedAnalyticsHandler : IDisposable
{
    public void Dispose() { }
}
