using System.Text.Json.Serialization;

namespace Amberlyn.Data.Balance;

/// <summary>Lists the balances that the game can use. The first one is the default.</summary>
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

    /// <summary>Folder of the balance's files, without a slash at the end.</summary>
    public string Path { get; init; } = "";
}
