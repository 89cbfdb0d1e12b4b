using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Boosters;

public static class LevelBoosterCreator
{
    private static readonly Dictionary<string, Func<string, BoosterData, LevelBoosterBase>> Effects = [];

    /// <summary>None, with a line in the log, for a booster without an effect.</summary>
    public static LevelBoosterBase? CreateLevelBooster(string id, BoosterData? config)
    {
        if (config is not null && Effects.TryGetValue(id, out var create)) return create(id, config);
        Log.Error($"Invalid booster id: {id}");
        return null;
    }
}
