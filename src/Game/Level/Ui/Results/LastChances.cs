using Amberlyn.Data.Balance;
using Amberlyn.Level.Boosters;

namespace Amberlyn.Level.Ui;

/// <summary>A booster that is offered to go on with.</summary>
public sealed record BoosterOffer(string Id, BoosterData Data, int Discount = 0);

internal static class LastChances
{
    /// <summary>The booster that would have saved the level; none when nothing prolongs it.</summary>
    public static BoosterOffer? Choose(GameSystem level, IBoostersProvider boosters)
    {
        // With nobody left to serve, to be forgiven would only lose the level once more.
        var id = level.CurrentLevelLoseCondition is not null && !level.IsPlayedOut ? Consts.Boosters.LastChance
            : level.CurrentLevelCondition switch
            {
                LevelConditionType.Characters => Consts.Boosters.ExtraClients,
                LevelConditionType.Time => Consts.Boosters.ExtraTime,
                _ => null,
            };
        return id is not null && boosters.GetBoosterData(id) is { } data ? new BoosterOffer(id, data) : null;
    }
}
