using Amberlyn.Data;
using Amberlyn.Data.Balance;

namespace Amberlyn.Tests.Content;

public class IconTests
{
    [Fact]
    public void WhateverTheDataNamesHasAnIcon()
    {
        using var world = new TestWorld();
        IconPaths.Register();
        var missing = PathsOf(new GameContent(TestWorld.ContentFolder)).Where(path => World.Content.PictureOf(path) is null);
        Assert.Empty(missing.Concat(world.Errors));
    }

    private static IEnumerable<string> PathsOf(GameContent content)
    {
        var data = content.Set;
        foreach (var id in data.Boosters.Boosters.Keys)
            foreach (var format in new[] { "Icons/{0}", "Icons/{0}Big", "GrayIcons/{0}" }) yield return "UI/Panels/Boosters/" + string.Format(format, id);
        foreach (var theme in Enum.GetNames<ThemeType>()) yield return "UI/Icons/Themes/" + theme;
        for (var i = 1; i <= data.Narrative.Episodes.Count; i++) yield return $"UI/Narrative/Episodes/Episode{i}";
        foreach (var garment in data.Wardrobe.Wardrobe.Values)
            foreach (var format in new[] { "{0}", "CraftView/{0}" }) yield return "UI/Icons/Wardrobe/" + string.Format(format, garment.ViewId);
        foreach (var (target, condition) in data.DailyTasks.Tasks.Values.Select(task => (task.Target, task.Condition)))
            yield return "UI/Icons/DailyTasks/" + (target.Type == DailyTaskTargetType.OrdersComplete ? $"{condition.InCities[0]}-{condition.InSegments[0]}-{target.ViewID}-1" : target.ViewID);
        foreach (var shop in content.Shops)
        {
            foreach (var station in shop.Data.Entities.Values.SelectMany(entity => entity.Upgrades).Where(upgrade => upgrade.Production.Count > 0))
            {
                foreach (var product in station.Production) yield return $"Bundles/{shop.City}/Game/Segment_{shop.Index}/Bubble/{product.Id}";
                yield return $"UI/Icons/Wardrobe/{shop.City}/Segment_{shop.Index}/{station.ViewId}";
            }
        }
    }
}
