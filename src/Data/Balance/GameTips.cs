using System.Text.Json.Serialization;

namespace Amberlyn.Data.Balance;

/// <summary>Describes the hints that show the player which entities to use next.</summary>
public sealed record GameTipsData
{
    /// <summary>Hints for the order of a customer, by order id.</summary>
    [JsonPropertyName("OrdersTipsList"), KeyedList("TipID", "TipData")]
    public IReadOnlyDictionary<string, OrderTipData> OrdersTips { get; init; } = new Dictionary<string, OrderTipData>();

    /// <summary>Hints for an entity that is tapped without effect, by entity id.</summary>
    [JsonPropertyName("EntitiesTipsList"), KeyedList("TipID", "TipData")]
    public IReadOnlyDictionary<string, OrderTipData> EntitiesTips { get; init; } = new Dictionary<string, OrderTipData>();

    /// <summary>Hints for a station whose finished product none of its targets can take, by station id and then by product id.</summary>
    [JsonPropertyName("WorkingTipsList"), KeyedList("WorkingEntityID", "WorkingTipData", "TipID", "TipData")]
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, OrderTipData>> WorkingTips { get; init; } =
        new Dictionary<string, IReadOnlyDictionary<string, OrderTipData>>();
}

public sealed record OrderTipData
{
    /// <summary>Steps of the hint: ids of the entities to use, in this order.</summary>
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
