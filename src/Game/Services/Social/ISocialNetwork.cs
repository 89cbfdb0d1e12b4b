namespace Amberlyn.Services;

/// <summary>Somebody's permission to act for them. The text is a secret.</summary>
public sealed record AccessToken(string UserId, string TokenString);

public sealed record LoginResult(string? Error = null, bool Cancelled = false);

/// <summary>What a request answers: nothing but an error, or names and values.</summary>
public sealed record GraphResult(string? Error = null, IReadOnlyDictionary<string, object?>? ResultDictionary = null);

/// <summary>Where players have accounts. All answers come in a later frame.</summary>
public interface ISocialNetwork
{
    /// <summary>There is one: buttons for it make sense.</summary>
    bool IsAvailable { get; }

    bool IsInitialized { get; }

    bool IsLoggedIn { get; }

    AccessToken? CurrentAccessToken { get; }

    void Init(Action onComplete);

    void ActivateApp();

    void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<LoginResult?> onComplete);

    void LogOut();

    void Get(string query, Action<GraphResult> onComplete);

    void LogAppEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object> parameters);
}

/// <summary>Nobody has an account.</summary>
public sealed class NoSocialNetwork : ISocialNetwork
{
    public bool IsAvailable => false;

    /// <summary>It has nothing to do, and events for it would go nowhere.</summary>
    public bool IsInitialized => false;

    public bool IsLoggedIn => false;

    public AccessToken? CurrentAccessToken => null;

    public void Init(Action onComplete) => Later(onComplete);

    public void ActivateApp() { }

    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<LoginResult?> onComplete) => Later(() => onComplete(null));

    public void LogOut() { }

    public void Get(string query, Action<GraphResult> onComplete) => Later(() => onComplete(new("There is no network")));

    public void LogAppEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object> parameters) { }

    private static void Later(Action answer) => Scenes.Background.Run(async () =>
    {
        await Wait.Frame();
        answer();
    });
}
