namespace Amberlyn.Services;

/// <summary>What a clip earns, in the network's own words.</summary>
public sealed record AdPlacement(string RewardName, int RewardAmount);

/// <summary>Has clips that earn something. Every answer goes to the listener, in a later frame.</summary>
public interface IAdNetwork
{
    bool IsRewardedVideoAvailable { get; }

    /// <summary>Asks for rewarded videos only, and keeps an eye on the connection.</summary>
    void Start(string appKey, IAdListener listener);

    void ShowRewardedVideo();

    void OnApplicationPause(bool paused);

    /// <summary>The listener hears no more.</summary>
    void Stop();
}

public interface IAdListener
{
    void OnOpened();

    /// <summary>Watched to its end or not.</summary>
    void OnClosed();

    void OnAvailabilityChanged(bool available);

    void OnStarted();

    void OnEnded();

    void OnRewarded(AdPlacement placement);

    /// <summary>There was nothing to see: it is not closed either.</summary>
    void OnShowFailed(string error);
}
