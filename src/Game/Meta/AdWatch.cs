using Amberlyn.Services;

namespace Amberlyn.Meta;

/// <summary>
/// Shows adverts that earn a reward. After each one, calls the handler and passes whether it was watched to its end. Stops listening when it is
/// disposed of.
/// </summary>
public sealed class AdWatch : IDisposable
{
    [StaticInject] private static IRewardedAds _rewardedAds = null!;

    private readonly Subscriptions _subscriptions = new();
    private readonly Action<bool> _ended;
    private bool _isOpen, _rewarded;

    public AdWatch(Action<bool> ended)
    {
        _ended = ended;
        _subscriptions.Hear<AdFailedToShowMessage>(_ => End(false));
        _subscriptions.Hear<AdUserEarnedRewardMessage>(_ => _rewarded = true);
        _subscriptions.Hear<AdClosedMessage>(_ => End(_rewarded));
    }

    public bool IsReady => !_isOpen && _rewardedAds.IsLoaded;

    public void Show()
    {
        // The result of an earlier advert must not count for this one.
        _rewarded = false;
        _isOpen = _rewardedAds.Show();
    }

    public void Dispose() => _subscriptions.Dispose();

    private void End(bool rewarded)
    {
        if (!_isOpen) return;
        _isOpen = false;
        _ended(rewarded);
    }
}
