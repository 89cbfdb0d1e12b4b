namespace Amberlyn.Services;

/// <summary>Shows the clips of <see cref="Outside.Ads"/> and publishes messages about them. The start and end of a clip are only logged.</summary>
[RegisterSingleton(typeof(IRewardedAds))]
public sealed class IronSourceAds : IRewardedAds, IAdListener
{
    private readonly Subscriptions _subscriptions = new();

    public bool IsLoaded => Outside.Ads.IsRewardedVideoAvailable;

    public bool Show()
    {
        if (!IsLoaded) return false;
        Outside.Ads.ShowRewardedVideo();
        return true;
    }

    public void Awake()
    {
        Outside.Ads.Start(PrivateSettings.Now.AdNetworkAppKey, this);
        _subscriptions.Hear<ApplicationPauseMessage>(message => Outside.Ads.OnApplicationPause(message.PauseState));
    }

    public void Destroy()
    {
        _subscriptions.Dispose();
        Outside.Ads.Stop();
    }

    public void OnOpened() => Tell(new AdOpenedMessage(), "RewardedVideoAdOpenedEvent event received");

    public void OnClosed() => Tell(new AdClosedMessage(), "RewardedVideoAdClosedEvent event received");

    public void OnAvailabilityChanged(bool available)
    {
        var log = $"RewardedVideoAvailabilityChangedEvent event received: available={available}";
        if (available) Tell(new AdLoadedMessage(), log);
        else Tell(new AdFailedToLoadMessage(), log);
    }

    public void OnStarted() => Log.Info("RewardedVideoAdStartedEvent event received");

    public void OnEnded() => Log.Info("RewardedVideoAdEndedEvent event received");

    public void OnRewarded(AdPlacement placement) =>
        Tell(new AdUserEarnedRewardMessage(placement.RewardName, placement.RewardAmount), "RewardedVideoAdRewardedEvent event received");

    public void OnShowFailed(string error) => Tell(new AdFailedToShowMessage(), "RewardedVideoAdShowFailedEvent event received");

    private static void Tell<T>(T message, string log) where T : class
    {
        MessageRouter.Publish(message);
        Log.Info(log);
    }
}
