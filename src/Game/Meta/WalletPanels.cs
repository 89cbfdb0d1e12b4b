namespace Amberlyn.Meta;

/// <summary>
/// Updates a window's counters of coins, gems and lives, and handles their plus buttons, until it is disposed of. Example:
/// <c>Hear(new WalletPanels(View.CoinsPanel, View.GemsPanel))</c>.
/// </summary>
public sealed class WalletPanels : IDisposable
{
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    // Keep the service for Dispose: the injected field may already be null when the window closes.
    private readonly ICommonDataProvider _wallet = _commonDataProvider;
    private readonly UICoinsPanel? _coins;
    private readonly UIGemsPanel? _gems;
    private readonly UILivesPanel? _lives;

    public WalletPanels(UICoinsPanel? coins = null, UIGemsPanel? gems = null, UILivesPanel? lives = null)
    {
        (_coins, _gems, _lives) = (coins, gems, lives);
        if (coins is not null)
        {
            ShowCoins(_wallet.Coins);
            _wallet.CoinsChanged += ShowCoins;
        }
        if (gems is not null)
        {
            ShowGems(_wallet.Gems);
            _wallet.GemsChanged += ShowGems;
            gems.BuyClicked += BuyGems;
        }
        if (lives is null) return;
        (lives.Timer, lives.Lives) = (_wallet.LifeNextRestoringTime, _wallet.Lives);
        (lives.InfiniteTimer, lives.IsInfinite) = (_wallet.InfiniteLifesTime, _wallet.IsInfiniteLives);
        _wallet.LivesChanged += ShowLives;
        _wallet.LifeNextRestoringTimeChanged += ShowTimer;
        _wallet.InfiniteLivesChanged += ShowInfinite;
        _wallet.InfiniteLivesTimeChanged += ShowInfiniteTimer;
        lives.BuyClicked += BuyLives;
    }

    public void Dispose()
    {
        _wallet.CoinsChanged -= ShowCoins;
        _wallet.GemsChanged -= ShowGems;
        _wallet.LivesChanged -= ShowLives;
        _wallet.LifeNextRestoringTimeChanged -= ShowTimer;
        _wallet.InfiniteLivesChanged -= ShowInfinite;
        _wallet.InfiniteLivesTimeChanged -= ShowInfiniteTimer;
        _gems?.BuyClicked -= BuyGems;
        _lives?.BuyClicked -= BuyLives;
    }

    private void ShowCoins(int coins) => _coins!.Coins = coins;

    private void ShowGems(int gems) => _gems!.Gems = gems;

    private void ShowLives(int lives) => _lives!.Lives = lives;

    private void ShowTimer(int seconds) => _lives!.Timer = seconds;

    private void ShowInfinite(bool isInfinite) => _lives!.IsInfinite = isInfinite;

    private void ShowInfiniteTimer(int seconds) => _lives!.InfiniteTimer = seconds;

    private void BuyGems() => MessageRouter.Publish(new OpenBankMessage());

    private static void BuyLives() => MessageRouter.Publish(new OpenLivesStatusMessage());
}
