using Amberlyn.CityMap.Pins;
using Amberlyn.Data;
using Amberlyn.Progress;

namespace Amberlyn.Tests.CityMap;

/// <summary>Plays through the current city by the rules of its map, without the map.</summary>
internal sealed class Wanderer
{
    public static List<PlannedPin> Plan => PinPlan.Of(City, Map);

    /// <summary>Its passes are there, and the map has not presented it yet.</summary>
    public static bool HasNewShop => Plan.Any(pin => pin.State == LevelStates.ShopStartPack && Map.IsSegmentOpen(City, pin.Segment));

    /// <summary>The shops that have been presented, in their order.</summary>
    public List<int> Opened { get; } = [];

    private static IMapDataProvider Map => Locator.Resolve<IMapDataProvider>()!;

    private static string City => Locator.Resolve<IGameInstance>()!.CurrentCity;

    public static void Win(PlannedPin pin)
    {
        Map.CompleteLevelTier(City, overcomplete: false, pin.Segment, pin.Level, pin.Tier);
        Locator.Resolve<ILevelDataProvider>()!.GiveRewards(City, isBonusLevel: false, overcomplete: false, pin.Segment, pin.Level, pin.Tier);
    }

    /// <summary>The map shows all that is new; then these pins can be played. What lies behind a gate comes only out of the pin that has opened.</summary>
    public List<PlannedPin> Look()
    {
        while (true)
        {
            var pins = Plan;
            var isFree = pins.Any(pin => pin.IsStartPack && (pin.State == LevelStates.New || pin.State == LevelStates.ShopStartPack && Map.IsSegmentOpen(City, pin.Segment)));
            Locator.Resolve<IGameInstance>()!.PassReceivedCount = 0;
            var changes = pins.Where(pin => pin.State != LevelStates.Hidden || isFree).Count(Show);
            if (changes == 0) return [.. pins.Where(pin => pin.State == LevelStates.Available)];
        }
    }

    /// <summary>Plays the nearest pin, or the furthest, until something is so.</summary>
    public void PlayUntil(Func<bool> condition, bool furthest)
    {
        while (!condition())
        {
            var open = Look();
            Win(furthest ? open[^1] : open[0]);
        }
    }

    private bool Show(PlannedPin pin)
    {
        switch (pin.Later)
        {
            case LevelStates.New or LevelStates.PreAvailable:
                Map.PresentLevelTierCompleted(City, pin.Segment, pin.Level, pin.Tier);
                return true;
            case LevelStates.PreCompleted:
                Map.PresentLevelCompleted(City, pin.Segment, pin.Level);
                return true;
            case LevelStates.PreStartPack:
                Map.PresentStartPack(City, pin.Segment, pin.Level);
                return true;
            case LevelStates.ShopStartPack when Map.IsSegmentOpen(City, pin.Segment):
                Map.SetSegmentPresented(City, pin.Segment);
                Opened.Add(pin.Segment);
                return true;
            default:
                return false;
        }
    }
}
