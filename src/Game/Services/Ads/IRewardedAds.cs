namespace Amberlyn.Services;

/// <summary>
/// Shows clips that earn a reward. Messages report in later frames that a clip has opened, earned its reward or closed. The last one for each
/// clip is <see cref="AdClosedMessage"/> or, if it could not be shown, <see cref="AdFailedToShowMessage"/>.
/// </summary>
public interface IRewardedAds : IService
{
    bool IsLoaded { get; }

    /// <summary>Returns false if no clip is available.</summary>
    bool Show();
}
