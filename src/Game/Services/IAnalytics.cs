namespace Amberlyn.Services;

/// <summary>Tells what players do.</summary>
public interface IAnalytics : IService
{
    void Init();

    void RemoteConfigEventStartedEvent(string balanceId, string eventName);
}
