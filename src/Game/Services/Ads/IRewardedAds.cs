namespace Amberlyn.Services;

/// <summary>
/// Shows clips that earn a reward. What happens is published as messages in later frames. The last one for each clip is
/// <see cref="AdClosedMessage"/> or, if it could not be shown, <see cref="AdFailedToShowMessage"/>.
/// </summary>
public interface IRewardedAds : IService
{
    bool IsLoaded { get; }

    /// <summary>Returns false if no clip is available.</summary>
    bool Show();
}
