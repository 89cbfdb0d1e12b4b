using Amberlyn.Data.Balance;
using Amberlyn.Data.Progress;

namespace Amberlyn.CityMap.Pins;

/// <summary>Pin as it looks when the player arrives on the map.</summary>
/// <param name="Later">State that a hidden pin gets when it has jumped to its place.</param>
/// <param name="IsStartPack">Whether the pin is a gate, closed or just opened. The pins behind it jump out of it when it opens.</param>
public sealed record PlannedPin(int Segment, int Level, int Tier, int RequiredPasses, LevelData Data, LevelStates State,
    LevelStates Later, bool IsStartPack);

/// <summary>
/// Decides which pins the map has and in which state. This depends on what the player has won, and on how much of it the map has already shown.
/// </summary>
public static class PinPlan
{
    public static List<PlannedPin> Of(string city, IMapDataProvider map)
    {
        var pins = new List<PlannedPin>();
        var passes = map.GetCurrentPasses(city);
        // Hide all pins behind a gate, and those behind a pin that opens now: they jump out of it later.
        var (hasGate, hasOpened) = (false, false);
        foreach (var (segment, shop) in map.GetCurrentSegments(city).Index())
        {
            if (!map.IsSegmentOpen(city, segment))
            {
                if (pins.Count > 0 && pins[^1].Level == map.GetSegmentData(city, pins[^1].Segment)!.Levels.Count - 1)
                    Add(segment, 0, shop.Levels[0], LevelStates.ShopStartPack, pins[^1].State == LevelStates.Hidden, isStartPack: true);
                break;
            }
            foreach (var (level, data) in shop.Levels.Index())
            {
                var state = map.GetLevelState(city, segment, level, TierOf(segment, level, data), out _);
                var (isHidden, isStartPack) = (hasGate || hasOpened, false);
                if (!hasGate) isStartPack = hasGate = state is LevelStates.PreStartPack or LevelStates.StartPack or LevelStates.ShopStartPack;
                // A gate opens also with more passes than it needs: it may have waited for the level before it.
                if (!isHidden && state == LevelStates.New && data.RequiredPasses > 0) hasOpened = isStartPack = true;
                Add(segment, level, data, state, isHidden, isStartPack);
                if (hasGate && passes < data.RequiredPasses) break;
            }
        }
        return pins;

        int TierOf(int segment, int level, LevelData data) => Math.Min(map.GetLastLevelTierCompleted(city, segment, level) + 1, data.Tiers.Count - 1);

        void Add(int segment, int level, LevelData data, LevelStates state, bool isHidden, bool isStartPack)
        {
            var required = map.GetRequiredPasses(city, segment, level);
            pins.Add(new PlannedPin(segment, level, TierOf(segment, level, data), required, data,
                isHidden ? LevelStates.Hidden : state, state, isStartPack));
        }
    }
}
