namespace Amberlyn.Data.Balance;

public enum NarrativeConditionEnum { Photosession, Level }

public sealed record NarrativeData
{
    public IReadOnlyList<NarrativeEpisodeData> Episodes { get; init; } = [];

    /// <summary>A dialogue that took fewer seconds counts as skipped.</summary>
    public int DialogSkipThreshold { get; init; }
}

public sealed record NarrativeEpisodeData
{
    public IReadOnlyList<NarrativeDialogData> Dialogs { get; init; } = [];
}

public sealed record NarrativeDialogData
{
    /// <summary>The scene in which it runs.</summary>
    public ContextId ContextId { get; init; }

    public NarrativeConditionEnum RequiredConditionType { get; init; }

    /// <summary>A photo session, or the number of a level.</summary>
    public string RequiredId { get; init; } = "";

    public IReadOnlyList<RewardData> Rewards { get; init; } = [];
}
