namespace Amberlyn.Level.Status;

public sealed class LevelTargetCoins : LevelTargetBase
{
    public override bool IsSuccess => Game.GameCoins >= Data.Count;

    public override void Execute() => Subscriptions.Add(Game._GameCoins.Subscribe(_ => Check()));
}

public sealed class LevelTargetCharacters : LevelTargetBase
{
    public override bool IsSuccess => Game.CharactersOrderSuccess >= Data.Count;

    public override void Execute() => Subscriptions.Add(Game._CharactersOrderSuccess.Subscribe(_ => Check()));
}

public sealed class LevelTargetStars : LevelTargetBase
{
    public override bool IsSuccess => Game.Stars >= Data.Count;

    public override void Execute() => Subscriptions.Add(Game._Stars.Subscribe(_ => Check()));
}

/// <summary>So many orders of one kind.</summary>
public sealed class LevelTargetOrderUsed : LevelTargetBase
{
    private int _usedCount;

    public override bool IsSuccess => _usedCount >= Data.Count;

    public override void Execute() => Subscriptions.Hear<CharacterUsedOrderMessage>(message =>
    {
        if (message.OrderId != Data.Id) return;
        _usedCount++;
        Check();
    });
}

/// <summary>So many orders of any kind.</summary>
public sealed class LevelTargetOutfits : LevelTargetBase
{
    public override bool IsSuccess => Game.CharacterOrderUsed >= Data.Count;

    public override void Execute() => Subscriptions.Add(Game._CharacterOrderUsed.Subscribe(_ => Check()));
}
