namespace Amberlyn.Progress;

[RegisterSingleton(typeof(ISettingsDataProvider))]
public sealed class SettingsDataProvider : ISettingsDataProvider
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    public event Action<bool>? MusicEnabledChanged;

    public event Action<bool>? SoundsEnabledChanged;

    public event Action<bool>? NotificationsEnabledChanged;

    public bool MusicEnabled
    {
        get => _playerSaves.Data.Settings.MusicEnabled;
        set
        {
            _playerSaves.Data.Settings.MusicEnabled = value;
            Save(MusicEnabledChanged, value);
        }
    }

    public bool SoundsEnabled
    {
        get => _playerSaves.Data.Settings.SoundsEnabled;
        set
        {
            _playerSaves.Data.Settings.SoundsEnabled = value;
            Save(SoundsEnabledChanged, value);
        }
    }

    public bool NotificationsEnabled
    {
        get => _playerSaves.Data.Settings.NotificationsEnabled;
        set
        {
            _playerSaves.Data.Settings.NotificationsEnabled = value;
            Save(NotificationsEnabledChanged, value);
        }
    }

    private static void Save(Action<bool>? changed, bool value)
    {
        _playerSaves.SaveSettings();
        changed?.Invoke(value);
    }
}
