using Amberlyn.Data.Saves;
using SkiaSharp;

namespace Amberlyn.Services;

/// <summary>Connects the game with the player's account in the social network. Name and picture are kept after the player has logged out.</summary>
[RegisterSingleton(typeof(ISocialService))]
public sealed class FBSocialService : ISocialService
{
    private const string AvatarFile = "Storage/Social/avatar.png";

    [StaticInject] private static IPlayerSaves _playerSaves = null!;
    [StaticInject] private static INetworkService _networkService = null!;

    private Action? _initOnCompleteCallback;

    public event Action<bool>? LoginCompleted;

    public event Action? LogoutCompleted;

    public bool IsAvailable => Outside.Social.IsAvailable;

    public bool IsLoggedIn => Outside.Social.IsLoggedIn;

    public bool LoginSuggested
    {
        get => Saved.LoginSuggested;
        set
        {
            Saved.LoginSuggested = value;
            _playerSaves.SaveCommon();
        }
    }

    public string? UserId => Outside.Social.CurrentAccessToken?.UserId;

    public string? UserToken => Outside.Social.CurrentAccessToken?.TokenString;

    public string? UserName
    {
        get => Saved.UserName;
        private set
        {
            Saved.UserName = value;
            _playerSaves.SaveCommon();
        }
    }

    public SKImage? UserAvatar
    {
        get => World.Files.Read(AvatarFile) is { } picture ? SKImage.FromEncodedData(picture) : null;
        private set
        {
            if (value is null) World.Files.Delete(AvatarFile);
            else World.Files.Write(AvatarFile, value.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        }
    }

    private static SocialData Saved => _playerSaves.Data.Common.Social;

    public void Init(Action? onComplete)
    {
        _initOnCompleteCallback = onComplete;
        if (!Outside.Social.IsInitialized)
        {
            Outside.Social.Init(OnInitialized);
            return;
        }
        Outside.Social.ActivateApp();
        onComplete?.Invoke();
    }

    public void Login() => Outside.Social.LogInWithReadPermissions(["public_profile", "email"], OnLogin);

    public void Logout()
    {
        Outside.Social.LogOut();
        Scenes.Background.Run(async () =>
        {
            await Wait.Frame();
            LogoutCompleted?.Invoke();
        });
    }

    private void OnInitialized()
    {
        if (Outside.Social.IsInitialized)
        {
            Log.Info("FBSocialService. Initialized");
            Outside.Social.ActivateApp();
            if (IsLoggedIn) LoadUserData();
        }
        else if (IsAvailable) Log.Error("FBSocialService. Failed to initialize the Facebook SDK");
        _initOnCompleteCallback?.Invoke();
    }

    private void OnLogin(LoginResult? result)
    {
        if (IsLoggedIn)
        {
            Log.Info("FBSocialService. Login successful");
            LoadUserData();
        }
        else
        {
            Log.Error("FBSocialService. Failed to login.");
            if (result is not null) Log.Error($"FBSocialService. Error: {result.Error}\nFBSocialService. Cancelled: {result.Cancelled}");
        }
        LoginCompleted?.Invoke(IsLoggedIn);
    }

    private void LoadUserData()
    {
        Outside.Social.Get("/me?fields=first_name,last_name", answer =>
        {
            if (answer is { Error: null, ResultDictionary: { } names })
                UserName = $"{names.GetValueOrDefault("first_name")} {names.GetValueOrDefault("last_name")}";
        });
        Outside.Social.Get("/me/picture?redirect=false", answer =>
        {
            if (answer.Error is null && answer.ResultDictionary?.GetValueOrDefault("data") is IReadOnlyDictionary<string, object?> data &&
                data.GetValueOrDefault("url") is string url) _networkService.DownloadImage(url, picture => UserAvatar = picture);
        });
    }
}
