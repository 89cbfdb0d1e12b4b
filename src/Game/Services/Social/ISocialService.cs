using SkiaSharp;

namespace Amberlyn.Services;

/// <summary>The player's account in the social network.</summary>
public interface ISocialService : IService
{
    /// <summary>A login has ended: with somebody logged in, or not.</summary>
    event Action<bool>? LoginCompleted;

    event Action? LogoutCompleted;

    /// <summary>There is a network to log in to.</summary>
    bool IsAvailable { get; }

    bool IsLoggedIn { get; }

    /// <summary>The player has been asked.</summary>
    bool LoginSuggested { get; set; }

    /// <summary>None when nobody is logged in.</summary>
    string? UserId { get; }

    string? UserToken { get; }

    string? UserName { get; }

    SKImage? UserAvatar { get; }

    /// <summary>Answers also when the network cannot be reached.</summary>
    void Init(Action? onComplete);

    void Login();

    void Logout();
}
