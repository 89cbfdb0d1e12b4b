namespace Amberlyn.Services;

/// <summary>There is no network to log in to yet.</summary>
[RegisterSingleton(typeof(ISocialService))]
public sealed class SocialService : ISocialService
{
    public bool IsLoggedIn => false;

    public string? UserId => null;

    public void Init(Action? onComplete) => onComplete?.Invoke();
}
