using System.Text.Json.Serialization;

namespace Amberlyn.Data.Balance;

/// <summary>The balances that the game can run with, the default one first.</summary>
public sealed record GameData
{
    [JsonPropertyName("_balance")]
    public IReadOnlyList<GameDataBalance> Balances { get; init; } = [];

    [JsonIgnore]
    public string? DefaultBalanceId => Default?.Id;

    private GameDataBalance? Default => Balances.Count > 0 ? Balances[0] : null;

    public GameDataBalance? GetBalance(string id)
    {
        var balance = Balances.FirstOrDefault(entry => entry.Id == id);
        if (balance is not null) return balance;
        Log.Error($"Balance \"{id}\" not exists, use default: {DefaultBalanceId}");
        return Default;
    }
}

public sealed record GameDataBalance
{
    public string Id { get; init; } = "";

    /// <summary>The folder of the balance's files, without a closing slash.</summary>
    public string Path { get; init; } = "";
}
