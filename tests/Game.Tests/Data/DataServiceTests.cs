using Amberlyn.Data;
using Amberlyn.Framework;

namespace Amberlyn.Tests.Data;

public class DataServiceTests
{
    [Fact]
    public void LoadsTheGame()
    {
        using var world = new TestWorld();
        var data = Start();
        Assert.True(data.DataIsLoaded);
        Assert.Equal(["City_1", "City_2"], data.Segments.Keys);
        Assert.Equal([30, 30, 30, 30], data.GetCityData("City_1")!.Select(shop => shop.Levels.Count));
        Assert.Contains(world.Lines, line => line.Text.Contains("[Wardrobe] loaded in: 00:00.0"));
        Assert.Empty(world.Errors);
    }

    private static IDataService Start()
    {
        Locator.RegisterSingletons(typeof(IDataService).Assembly);
        Locator.InjectStatic(typeof(IDataService).Assembly);
        var data = Locator.Resolve<IDataService>()!;
        data.PreloadGameDataAsync().GetAwaiter().GetResult();
        data.LoadDataAsync("Default").GetAwaiter().GetResult();
        return data;
    }
}
