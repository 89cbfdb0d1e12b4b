namespace Amberlyn.Level.Status;

// Each target follows a counter of the level, and checks after every change whether it is reached.

public sealed class LevelTargetCoins : LevelTargetBase
{
    public override void Execute() => Follow(Game._GameCoins);
}

public sealed class LevelTargetCharacters : LevelTargetBase
{
    public override void Execute() => Follow(Game._CharactersOrderSuccess);
}

public sealed class LevelTargetStars : LevelTargetBase
{
    public override void Execute() => Follow(Game._Stars);
}

/// <summary>
/// Asks for a number of orders of one kind. Only the count of all orders can be observed. When it changes, the count of this kind is already correct.
/// </summary>
public sealed class LevelTargetOrderUsed : LevelTargetBase
{
    public override void Execute() => Follow(Game._CharacterOrderUsed);
}

/// <summary>Asks for a number of orders of any kind.</summary>
public sealed class LevelTargetOutfits : LevelTargetBase
{
    public override void Execute() => Follow(Game._CharacterOrderUsed);
}
