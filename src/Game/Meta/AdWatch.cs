using Amberlyn.Services;

namespace Amberlyn.Meta;

/// <summary>Shows clips that earn something, and calls after each one: was it watched to its end? Hears of them until it is disposed of.</summary>
public sealed class AdWatch : IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private bool _isOpen, _failed, _rewarded;

    [StaticInject] private static IRewardedAds _rewardedAds = null!;

    public AdWatch(Action<bool> ended)
    {
        _subscriptions.Add(MessageRouter.Subscribe<AdFailedToShowMessage>(_ => _failed = true));
        _subscriptions.Add(MessageRouter.Subscribe<AdUserEarnedRewardMessage>(_ => _rewarded = true));
        _subscriptions.Add(MessageRouter.Subscribe<AdClosedMessage>(_ =>
        {
            if (!_isOpen) return;
            _isOpen = false;
            ended(_rewarded && !_failed);
        }));
    }

    public bool IsReady => !_isOpen && _rewardedAds.IsLoaded;

    public void Show()
    {
        // What an earlier clip has brought says nothing about this one.
        _failed = _rewarded = false;
        _isOpen = _rewardedAds.Show();
    }

    public void Dispose() => _subscriptions.Dispose();
}
