using Amberlyn.Data.Balance;

namespace Amberlyn.Level.Boosters;

/// <summary>Multiplies the coins that the products of an order are worth.</summary>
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

/// <summary>Shortens all work that takes longer than a second, and keeps products from burning.</summary>
public sealed class LevelBooster_SuperIron(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply()
    {
        _gameSystem.BoosterWorkTime = Config.Efficiency;
        MessageRouter.Publish(new ApplyBoosterEntityMessage(Consts.Boosters.SuperIron));
    }
}

/// <summary>Gives all customers their patience back, over some seconds.</summary>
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

/// <summary>Lets play go on after a mistake: customers get their patience back at once, and the time until products burn starts again.</summary>
public sealed class LevelBooster_LastChance(string id, BoosterData config) : LevelBoosterBase(id, config)
{
    protected override void OnApply()
    {
        _charactersSystem.RestoreCharactersProgress(0);
        MessageRouter.Publish(new EntitiesResetDangerMessage());
    }
}
