using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Boosters;

public static class LevelBoosterCreator
{
    private static readonly Dictionary<string, Func<string, BoosterData, LevelBoosterBase>> Effects = new()
    {
        [Consts.Boosters.ExtraCoins] = static (id, config) => new LevelBooster_ExtraCoins(id, config),
        [Consts.Boosters.ExtraTime] = static (id, config) => new LevelBooster_ExtraTime(id, config),
        [Consts.Boosters.ExtraClients] = static (id, config) => new LevelBooster_ExtraClients(id, config),
        [Consts.Boosters.SuperIron] = static (id, config) => new LevelBooster_SuperIron(id, config),
        [Consts.Boosters.Macaron] = static (id, config) => new LevelBooster_Macaron(id, config),
        [Consts.Boosters.SkipWorktime] = static (id, config) => new LevelBooster_SkipWorktime(id, config),
        [Consts.Boosters.LastChance] = static (id, config) => new LevelBooster_LastChance(id, config),
        [Consts.Boosters.ProductBroken] = static (id, config) => new LevelBooster_LastChance(id, config),
        [Consts.Boosters.ProductDropped] = static (id, config) => new LevelBooster_LastChance(id, config),
        [Consts.Boosters.OrderFailed] = static (id, config) => new LevelBooster_LastChance(id, config),
    };

    /// <summary>Returns null and logs an error if the booster has no effect in a level.</summary>
    public static LevelBoosterBase? CreateLevelBooster(string id, BoosterData? config)
    {
        if (config is not null && Effects.TryGetValue(id, out var create)) return create(id, config);
        Log.Error($"Invalid booster id: {id}");
        return null;
    }
}
