namespace Amberlyn.Data.Saves;

/// <summary>What has a file of its own. It says which version of the game has written it.</summary>
public interface ISavedRecord
{
    int Version { get; set; }
}

/// <summary>Everything that is saved, as it stands in memory. Each part has files of its own.</summary>
public sealed class PlayerSavesData
{
    public CommonData Common { get; set; } = new();

    public OrderedDictionary<string, CityData> City { get; set; } = [];

    public SettingsData Settings { get; set; } = new();
}

public sealed class SettingsData : ISavedRecord
{
    public int Version { get; set; } = Consts.App.SavesVersion;

    public bool MusicEnabled { get; set; } = true;

    public bool SoundsEnabled { get; set; } = true;

    public bool NotificationsEnabled { get; set; } = true;
}
