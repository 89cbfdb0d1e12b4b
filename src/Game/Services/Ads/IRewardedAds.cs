namespace Amberlyn.Services;

/// <summary>
/// Shows clips that earn a reward. Messages report in later frames that a clip has opened, earned its reward or closed. The last message about a clip
/// is <see cref="AdClosedMessage"/>, or <see cref="AdFailedToShowMessage"/> if the clip could not be shown.
/// </summary>
public interface IRewardedAds : IService
{
    bool IsLoaded { get; }

    /// <summary>Returns false if no clip is available.</summary>
    bool Show();
}
