using Amberlyn.Data.Balance;

namespace Amberlyn.Level;

/// <content>Looks up how a customer's patience affects her mood, coins and stars, and how many coins a combo adds.</content>
public static partial class GameUtility
{
    private static readonly OrderLevelData NoLevel = new();

    [StaticInject] private static IDataService _dataService = null!;
    [StaticInject] private static GameSystem _gameSystem = null!;

    public static OrderLevelData GetOrderLevelData(float progress)
    {
        var levels = _dataService.WorldCommonData.OrderLevels;
        // This runs for every customer in every frame: an enumerator would allocate memory each time.
        for (var i = 0; i < levels.Count; i++)
            if (levels[i].Progress >= progress) return levels[i];
        return NoLevel;
    }

    public static Emotion GetCharacterEmotion(float progress) => GetOrderLevelData(progress).Type switch
    {
        OrderLevelType.None => Emotion.Angry,
        OrderLevelType.Low => Emotion.Bad,
        OrderLevelType.Medium => Emotion.Good,
        _ => Emotion.Happy,
    };

    /// <summary>Returns the factor by which the customer's patience changes the coins of an order.</summary>
    public static float GetExpectationsIndex(float progress) => GetOrderLevelData(progress).ExpectationsIndex;

    public static int GetCharacterStars(float progress) => GetOrderLevelData(progress).Stars;

    /// <summary>Returns how much patience a waiting customer loses in a second; 1 is her full patience.</summary>
    public static float GetOrderProgressSpeed() => 1 / _gameSystem.LevelParametersData.OrderTime;

    public static bool GetIfOrderProgressDanger(float progress) => GetOrderLevelData(progress).Type <= OrderLevelType.Low;

    /// <summary>Returns the coins that the latest order of a combo adds, and those of the whole combo.</summary>
    public static (int Bonus, int Total) GetBonusCoins(int combo)
    {
        var coins = _dataService.WorldCommonData.ExtraComboCoins;
        var total = coins.ElementAtOrDefault(combo - 1);
        return (total - coins.ElementAtOrDefault(combo - 2), total);
    }
}
