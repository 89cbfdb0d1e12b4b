using Amberlyn.Data.Balance;

namespace Amberlyn.Level;

public static class LevelTarget
{
    /// <summary>Returns how many coins, customers, stars or orders count towards the level's target so far.</summary>
    public static int GetTargetReached(this GameSystem game, LevelTargetData target) => target.Type switch
    {
        LevelTargetType.Coins => (int)MathF.Round(game.GameCoins),
        LevelTargetType.Characters => game.CharactersOrderSuccess,
        LevelTargetType.Stars => game.Stars,
        LevelTargetType.OrderUsed => game.OrdersUsed.GetValueOrDefault(target.Id),
        LevelTargetType.Outfits => game.CharacterOrderUsed,
        _ => 0,
    };
}
