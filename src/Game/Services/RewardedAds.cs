namespace Amberlyn.Services;

/// <summary>There are no clips yet.</summary>
[RegisterSingleton(typeof(IRewardedAds))]
public sealed class RewardedAds : IRewardedAds
{
    public bool IsLoaded => false;

    public bool Show() => false;
}
