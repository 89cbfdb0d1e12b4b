using System.Text.Json.Serialization;

namespace Amberlyn.Data.Balance;

/// <summary>What the game points at when a player hesitates.</summary>
public sealed record GameTipsData
{
    /// <summary>By order.</summary>
    [JsonPropertyName("OrdersTipsList"), KeyedList("TipID", "TipData")]
    public IReadOnlyDictionary<string, OrderTipData> OrdersTips { get; init; } = new Dictionary<string, OrderTipData>();

    /// <summary>By entity.</summary>
    [JsonPropertyName("EntitiesTipsList"), KeyedList("TipID", "TipData")]
    public IReadOnlyDictionary<string, OrderTipData> EntitiesTips { get; init; } = new Dictionary<string, OrderTipData>();

    /// <summary>By working entity, then by tip.</summary>
    [JsonPropertyName("WorkingTipsList"), KeyedList("WorkingEntityID", "WorkingTipData", "TipID", "TipData")]
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, OrderTipData>> WorkingTips { get; init; } =
        new Dictionary<string, IReadOnlyDictionary<string, OrderTipData>>();
}

public sealed record OrderTipData
{
    /// <summary>The entities to use, in this order.</summary>
    [JsonPropertyName("EntitiesChainList"), KeyedList("EntityID", "EntityChain")]
    public IReadOnlyDictionary<string, OrderTipEntityData> EntitiesChain { get; init; } = new Dictionary<string, OrderTipEntityData>();

    public string FinalTarget { get; init; } = "";

    public IReadOnlyList<string> OrderBlockers { get; init; } = [];
}

public sealed record OrderTipEntityData
{
    public string Product { get; init; } = "";

    public IReadOnlyList<string> Blockers { get; init; } = [];

    public string WorkTarget { get; init; } = "";

    public IReadOnlyList<string> WorkTargetIgnoredBlockers { get; init; } = [];
}
