using Amberlyn.Data.Balance;

namespace Amberlyn.Level;

/// <content>What a customer's patience is worth.</content>
public static partial class GameUtility
{
    private static readonly OrderLevelData NoLevel = new();

    [StaticInject] private static IDataService _dataService = null!;

    public static OrderLevelData GetOrderLevelData(float progress)
    {
        var levels = _dataService.WorldCommonData.OrderLevels;
        // Asked for every customer in every frame: no enumerator.
        for (var i = 0; i < levels.Count; i++)
            if (levels[i].Progress >= progress) return levels[i];
        return NoLevel;
    }
}
