using SkiaSharp;

namespace Amberlyn.Services;

/// <summary>There is no network to log in to yet.</summary>
[RegisterSingleton(typeof(ISocialService))]
public sealed class SocialService : ISocialService
{
    [StaticInject] private static IPlayerSaves _playerSaves = null!;

    public event Action<bool>? LoginCompleted;

    public event Action? LogoutCompleted;

    public bool IsLoggedIn => false;

    public bool LoginSuggested
    {
        get => _playerSaves.Data.Common.Social.LoginSuggested;
        set
        {
            _playerSaves.Data.Common.Social.LoginSuggested = value;
            _playerSaves.SaveCommon();
        }
    }

    public string? UserId => null;

    public string? UserToken => null;

    public string? UserName => _playerSaves.Data.Common.Social.UserName;

    public SKImage? UserAvatar => null;

    public void Init(Action? onComplete) => onComplete?.Invoke();

    public void Login() => Scenes.Background.Run(async () =>
    {
        await Wait.Frame();
        LoginCompleted?.Invoke(false);
    });

    public void Logout() => Scenes.Background.Run(async () =>
    {
        await Wait.Frame();
        LogoutCompleted?.Invoke();
    });
}
