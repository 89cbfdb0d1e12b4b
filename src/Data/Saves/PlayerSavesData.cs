namespace Amberlyn.Data.Saves;

/// <summary>Saved record, which has a file of its own. <c>Version</c> tells in which version of the saves' format it is written.</summary>
public interface ISavedRecord
{
    int Version { get; set; }
}

/// <summary>Holds all saved records in memory. Each has a file of its own.</summary>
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
