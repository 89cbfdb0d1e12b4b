namespace Amberlyn.Services;

/// <summary>The player's account in the social network.</summary>
public interface ISocialService : IService
{
    /// <summary>Answers also when the network cannot be reached.</summary>
    void Init(Action? onComplete);

    bool IsLoggedIn { get; }

    /// <summary>None when nobody is logged in.</summary>
    string? UserId { get; }
}
