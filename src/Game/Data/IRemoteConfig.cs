namespace Amberlyn.Data;

/// <summary>Which balance the game runs with, decided from outside.</summary>
public interface IRemoteConfig : IService
{
    /// <summary>False while a fetch runs.</summary>
    bool IsFetched { get; }

    /// <summary>Valid after the first fetch.</summary>
    string BalanceId { get; }

    Task FetchConfigAsync();

    /// <summary>A tester's choice, which holds from the next fetch on.</summary>
    void SetBalanceCheat(string balanceId);

    void ResetBalanceCheat();

    bool IsBalanceCheatEnabled();
}
