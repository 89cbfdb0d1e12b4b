using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Boosters;

/// <summary>What a pile adds to the price of an order counts several times.</summary>
public sealed class LevelBooster_ExtraCoins(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply()
    {
        Subscriptions.Hear<CharacterUsedOrderMessage>(message =>
            _gameSystem.GameCoins += message.ExtraCoins * Config.Efficiency - message.ExtraCoins);
        Scenes.Active.After(0.1f, () => MessageRouter.Publish(new BoosterActivateGameHUDMessage(this)), real: true);
    }
}

public sealed class LevelBooster_ExtraTime(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply() => _gameSystem.Timer += Config.Efficiency;
}

public sealed class LevelBooster_ExtraClients(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply() => _gameSystem.TargetCharacters += Config.Efficiency;
}

/// <summary>Long work is done some seconds sooner, and nothing burns.</summary>
public sealed class LevelBooster_SuperIron(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply()
    {
        _gameSystem.BoosterWorkTime = Config.Efficiency;
        MessageRouter.Publish(new ApplyBoosterEntityMessage(Consts.Boosters.SuperIron));
    }
}

/// <summary>Everybody who waits gets her patience back.</summary>
public sealed class LevelBooster_Macaron(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply()
    {
        _charactersSystem.RestoreCharactersProgress(Config.UseTime);
        CreateLevelFxes(Consts.Game.Common.BoosterFxMacaronGroup, Id);
    }
}

public sealed class LevelBooster_SkipWorktime(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply()
    {
        _gameSystem.SkipWorktime = true;
        MessageRouter.Publish(new ApplyBoosterMessage(Consts.Boosters.SkipWorktime));
    }
}

/// <summary>After a mistake that lost the level, everybody is patient again and nothing is about to burn.</summary>
public sealed class LevelBooster_LastChance(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply()
    {
        _charactersSystem.RestoreCharactersProgress(0);
        MessageRouter.Publish(new EntitiesResetDangerMessage());
    }
}
