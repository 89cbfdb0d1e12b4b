namespace Amberlyn.Data.Saves;

/// <summary>Everything that is saved, as it stands in memory. Each part has files of its own.</summary>
public sealed class PlayerSavesData
{
    public CommonData Common { get; set; } = new();

    public OrderedDictionary<string, CityData> City { get; set; } = [];

    public SettingsData Settings { get; set; } = new();
}

public sealed class SettingsData
{
    public int Version { get; set; }

    public bool MusicEnabled { get; set; } = true;

    public bool SoundsEnabled { get; set; } = true;

    public bool NotificationsEnabled { get; set; } = true;
}
