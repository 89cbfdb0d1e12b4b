using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Ui;

/// <summary>Booster that is offered to the player after a lost level, with its discount in percent.</summary>
public sealed record BoosterOffer(string Id, BoosterData Data, int Discount = 0);

internal static class LastChances
{
    /// <summary>Returns the booster with which the player can go on in the lost level; null if there is none.</summary>
    public static BoosterOffer? Choose(GameSystem level, IBoostersProvider boosters)
    {
        // If the time, customers or orders are used up, too, or if the remaining customers are too few, the level would be lost again: forgiving the
        // mistake does not help.
        var id = level.CurrentLevelLoseCondition is not null && !level.IsPlayedOut && !level.NeedsMoreCustomers ? Consts.Boosters.LastChance
            : level.CurrentLevelCondition switch
            {
                LevelConditionType.Characters => Consts.Boosters.ExtraClients,
                LevelConditionType.Time => Consts.Boosters.ExtraTime,
                _ => null,
            };
        return id is not null && boosters.GetBoosterData(id) is { } data ? new BoosterOffer(id, data) : null;
    }
}
