using Amberlyn.CityMap.Pins;
using Amberlyn.Data;
using Amberlyn.Data.Progress;

namespace Amberlyn.Tests.CityMap;

/// <summary>Plays through the current city in the order that its map allows, without showing the map.</summary>
internal sealed class Wanderer
{
    public static List<PlannedPin> Plan => PinPlan.Of(City, Map);

    /// <summary>Whether the player has enough passes for a shop that the map has not opened yet.</summary>
    public static bool HasNewShop => Plan.Any(pin => pin.State == LevelStates.ShopStartPack && Map.IsSegmentOpen(City, pin.Segment));

    /// <summary>Indices of the shops that have been opened, in order.</summary>
    public List<int> Opened { get; } = [];

    private static IMapDataProvider Map => Locator.Resolve<IMapDataProvider>()!;

    private static string City => Locator.Resolve<IGameInstance>()!.CurrentCity;

    public static void Win(PlannedPin pin)
    {
        Map.CompleteLevelTier(City, overcomplete: false, pin.Segment, pin.Level, pin.Tier);
        Locator.Resolve<ILevelDataProvider>()!.GiveRewards(City, isBonusLevel: false, overcomplete: false, pin.Segment, pin.Level, pin.Tier);
    }

    /// <summary>
    /// Notes everything new as shown, like a visit to the map, and returns the pins that can then be played. Pins behind a gate are shown only
    /// after the gate has opened.
    /// </summary>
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

    /// <summary>Wins levels until the condition is true: each time the first one that can be played, or the furthest.</summary>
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
