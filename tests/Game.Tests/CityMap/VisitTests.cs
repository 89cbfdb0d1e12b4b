using Amberlyn.Data;
using Amberlyn.Data.Saves;
using Amberlyn.Progress;
using Amberlyn.Tests.Flows;
using static Amberlyn.Data.Saves.BonusLevelData;

namespace Amberlyn.Tests.CityMap;

/// <summary>The map with all its pins and shops, after each kind of win.</summary>
public sealed class VisitTests
{
    [Theory]
    [InlineData("plain", true)]
    [InlineData("last tier", false)]
    [InlineData("first", true)]
    [InlineData("gate opens", false)]
    [InlineData("shop opens", true)]
    [InlineData("shop opens", false)]
    [InlineData("last pass", true)]
    [InlineData("bonus", false)]
    public void TheMapShowsWhatAWinHasBroughtAndIsThePlayersAgain(string win, bool furthest)
    {
        using var flow = new MapFlow(before =>
        {
            var allPasses = Map.GetCityPassesCount("City_1");
            new Wanderer().PlayUntil(() => win == "last pass" ? Map.GetCurrentPasses("City_1") == allPasses : Wanderer.Plan.Any(pin => win switch
            {
                "plain" => pin is { Level: 3, State: LevelStates.New },
                "last tier" or "bonus" => pin.State == LevelStates.PreCompleted,
                "first" => Map.IsLevelTierCompleted("City_1", 0, 0, 0),
                "gate opens" => pin is { State: LevelStates.New, IsStartPack: true },
                _ => Wanderer.HasNewShop,
            }), furthest);
            if (win == "bonus") before.Saves.Data.City["City_1"].BonusLevels[1] = new BonusLevelData { Status = BonusLevelStatus.Active, InheritFromTierIndex = 1 };
            before.ShowPassCounter();
        });
        for (var i = 0; i < 60 && flow.State != "Main"; i++) flow.Publish(flow.State == "MapShop" ? new OpenSegmentMessage() : new BackMessage());
        Assert.Equal("Main", flow.State);
        Assert.False(ScreenBlocker.IsUp);
        Assert.Equal((Map.GetCurrentPasses("City_1"), 0), (flow.PassCount, flow.Instance.PassReceivedCount));
        Assert.Empty(flow.Map.AnimatingLevels);
        // A new visit finds everything as this one has left it.
        Assert.Equal(Wanderer.Plan.Select(pin => pin.State), flow.Map.Levels.Select(pin => pin.State));
        Assert.Empty(flow.Errors);
    }

    private static IMapDataProvider Map => Locator.Resolve<IMapDataProvider>()!;
}
