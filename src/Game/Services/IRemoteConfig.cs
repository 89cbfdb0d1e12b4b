namespace Amberlyn.Services;

/// <summary>Chooses the balance that the game uses. The choice comes from a configuration file, or from a tester.</summary>
public interface IRemoteConfig : IService
{
    /// <summary>Whether the configuration has been read. False while it is being read again.</summary>
    bool IsFetched { get; }

    /// <summary>Id of the balance to use; empty until the configuration has been read.</summary>
    string BalanceId { get; }

    Task FetchConfigAsync();

    /// <summary>Chooses a balance for tests. It replaces the configured one when the configuration is read the next time.</summary>
    void SetBalanceCheat(string balanceId);

    void ResetBalanceCheat();

    bool IsBalanceCheatEnabled();
}
