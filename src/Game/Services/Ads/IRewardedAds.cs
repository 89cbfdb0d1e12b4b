namespace Amberlyn.Services;

/// <summary>
/// Short clips that earn something. How one went comes as a message in a later frame, last <see cref="AdClosedMessage"/>, or
/// <see cref="AdFailedToShowMessage"/>.
/// </summary>
public interface IRewardedAds : IService
{
    bool IsLoaded { get; }

    /// <summary>No when there is none to show.</summary>
    bool Show();
}
