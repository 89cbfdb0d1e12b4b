namespace Amberlyn.Level.Status;

// Each follows the number that its level counts.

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

/// <summary>So many orders of one kind. Each is counted there before it is among all.</summary>
public sealed class LevelTargetOrderUsed : LevelTargetBase
{
    public override void Execute() => Follow(Game._CharacterOrderUsed);
}

/// <summary>So many orders of any kind.</summary>
public sealed class LevelTargetOutfits : LevelTargetBase
{
    public override void Execute() => Follow(Game._CharacterOrderUsed);
}
