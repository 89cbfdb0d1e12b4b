
namespace Amberlyn.Data.Saves;

internal class UnchangedMigration : IMigration
{
    public virtual string Common(string data) => data;

    public virtual string City(string data, string cityId) => data;

    public virtual string Settings(string data) => data;

    /// <summary>A record that is not what the step expects goes on as it is: what is too old for the game ends fresh anyway.</summary>
    protected static string ChangeCity(string data, Action<CityData> change)
    {
        if (RecordText.Parse<CityData>(data) is not { } city) return data;
        try
        {
            change(city);
            return Json.Write(city);
        }
        catch (Exception error)
        {
            Log.Exception(error, "Migration of a city");
            return data;
        }
    }
}

/// <summary>The old records could not be carried over: everything begins anew.</summary>
internal class FreshMigration : IMigration
{
    public virtual string Common(string data) => Json.Write(new CommonData());

    public string City(string data, string cityId) => Json.Write(new CityData());

    public string Settings(string data) => Json.Write(new SettingsData());
}

/// <summary>The third shop was rebuilt.</summary>
internal sealed class Migration_8 : UnchangedMigration
{
    public override string City(string data, string cityId) => ChangeCity(data, static city =>
    {
        if (city.Segments.ContainsKey(2)) city.Segments[2] = new SegmentData();
    });
}

/// <summary>Every city got coins of its own.</summary>
internal sealed class Migration_9 : UnchangedMigration
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    private CommonData? _commonData;

    public override string Common(string data)
    {
        _commonData = RecordText.Parse<CommonData>(data);
        return data;
    }

    public override string City(string data, string cityId) => ChangeCity(data, city =>
    {
        if (_commonData is not { Coins: > 0 } common || _gameInstance.CurrentCity != Consts.Map.Cities.City_1) return;
        city.Coins = common.Coins;
        Log.Info($"<color=green><b>{common.Coins} coins transfered!</b></color>");
    });
}

/// <summary>The balance of the levels changed.</summary>
internal class Migration_10 : UnchangedMigration
{
    public override string City(string data, string cityId) => ChangeCity(data, city => BalanceMigration.Migrate(city, cityId));
}

/// <summary>As before, with gems for those who had come far.</summary>
internal sealed class Migration_11 : Migration_10
{
    private const int Gems = 50;

    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    public override string Common(string data)
    {
        var segments = _playerSaves.Data.City.GetValueOrDefault(Consts.Map.Cities.City_1)?.Segments;
        if (segments is { Count: > 1 } || segments?.GetValueOrDefault(0)?.Levels.Count > 2) _gameInstance.AppUpgradeRewards = Gems;
        return data;
    }
}

/// <summary>With the progress, the stored settings lost their meaning.</summary>
internal sealed class Migration_14 : FreshMigration
{
    public override string Common(string data)
    {
        World.Settings.DeleteAll();
        return base.Common(data);
    }
}
