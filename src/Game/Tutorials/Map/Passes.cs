using Amberlyn.CityMap.Pins;

namespace Amberlyn.Tutorials.Map;

/// <summary>Shows the player where to win a missing pass: in an earlier level.</summary>
public sealed class MapTutorialStateFindPasses : MapTutorialBaseState
{
    private static MapLevel? PassLevel =>
        _mapDataProvider.GetFirstLevelWithPassIndex(City, out var segment, out var level, out _)
            ? _mapSceneSystem.MapView?.FindLevel(segment, level) : null;

    protected override void Script()
    {
        Root(Activate, Block, Next);
        Step("Idle").On<MapMainStateStartMessage>(static _ => PassLevel is null, Unblock, Go(BaseStates.Finished)).On<MapMainStateStartMessage>(Next);
        Step("ShowStartPackLevel", Unblock, Show("01")).OnClosed(Next);
        Step("ChoosePrevLevel", Show("02", static () => PassLevel?.Node.Get<Identity>())).On<ChooseLevelMessage>(Close, Next);
        WaitForCard();
        Step("ShowPass", Show("03")).OnClosed(Next);
        Finished();
    }
}

public sealed class MapTutorialStateFirstPass : MapTutorialBaseState
{
    protected override void Script()
    {
        Root(Activate, Next);
        Step("Idle").On<MapMainStateStartMessage>(Next);
        Step("Step_1", Show("01")).OnClosed(Block, static () => _mapSceneSystem.ScrollToSegment(1, 1), After(1, Next));
        Step("Step_2", Unblock, Show("02")).On<MapShopOpenMessage>(Close, Next);
        // There are no pins near the second shop yet. Scroll back when its window closes, so that the player sees the next level again.
        Finished().On<BackMessage>(Once(() => _mapSceneSystem.ScrollToLevel(SegmentIndex, LevelIndex, 1)));
    }
}

/// <summary>Shows how to open the second shop. The lesson waits, on every visit to the map, until that is possible.</summary>
public sealed class MapTutorialStateOpenShop_2 : MapTutorialBaseState
{
    protected override void Script()
    {
        Root()
            .On<MapMainStateStartMessage>(static _ => _mapDataProvider.IsSegmentPresented(City, 1), Complete)
            .On<MapMainStateStartMessage>(static _ => _mapDataProvider.IsSegmentOpen(City, 1), Activate, Block, Next);
        Step("ShowPasses", Unblock, Show("01")).OnClosed(Block, ScrollToShop, After(0.5f, Unblock, Next));
        Step("ShowShop", Show("02")).On<OpenSegmentMessage>(Close, Next);
        Finished();
    }

    private void ScrollToShop()
    {
        if (GetPointerIdentity(Id + "_02") is { } shop) _mapSceneSystem.ScrollToPosition(shop.Position, 0.5f);
    }
}
