using SkiaSharp;

namespace Amberlyn.Data;

/// <summary>The player's account in the social network.</summary>
public interface ISocialService : IService
{
    /// <summary>Raised when an attempt to log in has ended, with true if the player is logged in.</summary>
    event Action<bool>? LoginCompleted;

    event Action? LogoutCompleted;

    /// <summary>Whether there is a social network to log in to.</summary>
    bool IsAvailable { get; }

    bool IsLoggedIn { get; }

    /// <summary>Whether the game has already suggested to log in.</summary>
    bool LoginSuggested { get; set; }

    /// <summary>Id of the player's account; null if the player is not logged in.</summary>
    string? UserId { get; }

    string? UserToken { get; }

    string? UserName { get; }

    SKImage? UserAvatar { get; }

    /// <summary>Connects to the network. The callback is called even if that fails.</summary>
    void Init(Action? onComplete);

    void Login();

    void Logout();
}
