using Amberlyn.Data.Balance;

namespace Amberlyn.Level;

public static class LevelTarget
{
    /// <summary>How much of what the level asks for has been reached.</summary>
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
