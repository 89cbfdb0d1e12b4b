namespace Amberlyn.Progress;

/// <summary>The player's switches. Setting one saves it and tells everybody, also when it stays as it was.</summary>
public interface ISettingsDataProvider : IService
{
    event Action<bool>? MusicEnabledChanged;

    event Action<bool>? SoundsEnabledChanged;

    event Action<bool>? NotificationsEnabledChanged;

    bool MusicEnabled { get; set; }

    bool SoundsEnabled { get; set; }

    bool NotificationsEnabled { get; set; }
}
