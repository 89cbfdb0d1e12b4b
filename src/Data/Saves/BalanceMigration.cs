namespace Amberlyn.Data.Saves;

/// <summary>Adapts the saved levels of a city to a new balance. The player keeps the passes of completed shops.</summary>
internal static class BalanceMigration
{
    [StaticInject] private static IDataService _dataService = null!;

    public static void Migrate(CityData city, string cityName)
    {
        var shops = _dataService.GetCityData(cityName) ?? throw new InvalidOperationException($"The balance has no {cityName}");
        for (var i = 0; i < Math.Min(city.Segments.Count, shops.Count); i++)
        {
            var segment = city.Segments[i];
            var isPassed = i < city.Segments.Count - 1 && city.Segments[i + 1].Levels.Count > 0;
            segment.IsRewardsTaken = segment.IsSegmentPresented;
            segment.Levels = MigrateLevels(segment.Levels, shops[i].Levels, isPassed);
        }
    }

    private static OrderedDictionary<int, LevelData> MigrateLevels(
        OrderedDictionary<int, LevelData> saved, IReadOnlyList<Balance.LevelData> levels, bool isPassed)
    {
        var result = new OrderedDictionary<int, LevelData>();
        for (var i = 0; i < levels.Count; i++)
        {
            // If the player has already reached the next shop, levels that are new in this one count as completed.
            var level = i < saved.Count ? saved.GetValueOrDefault(i) : isPassed ? new LevelData() : null;
            if (level is null) continue;
            if (i >= saved.Count) level.StartedTierIndex = level.CompletedTierIndex = level.CompletedPresentedTierIndex = 0;
            result[i] = level;
            if (!isPassed) continue;
            level.CompletedPresented = true;
            var passTier = levels[i].Tiers.ToList().FindLastIndex(tier => tier.Rewards.Any(reward => reward.Type == RewardTypes.Pass));
            if (passTier >= 0) level.StartedTierIndex = level.CompletedTierIndex = level.CompletedPresentedTierIndex = passTier;
        }
        return result;
    }
}
