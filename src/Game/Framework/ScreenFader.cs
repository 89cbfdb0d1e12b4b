namespace Amberlyn.Framework;

/// <summary>
/// Covers the whole screen while one scene goes and the next one comes. The cover takes every press until the screen is shown
/// again. Whoever covers the screen must see to it that the next scene shows it.
/// </summary>
public sealed class ScreenFader : Component
{
    private const float FadeInDuration = 0.3f;
    private const float FadeOutDelay = 0.1f;

    private static readonly Lasting<ScreenFader> Fader = new("UI/Behaviours/ScreenFader");

    private CanvasGroup _group = null!;
    private bool _isAwaited;

    /// <summary>It is on its way, or still all that can be seen.</summary>
    public static bool IsUp => Fader.Present is { Node.Active: true } fader && (fader._group.TakesPresses || fader._group.Alpha >= 1);

    /// <summary>Nothing else can be seen until the next scene is ready.</summary>
    public static bool IsClosed => Fader.Present is { Node.Active: true, _isAwaited: false, _group.TakesPresses: true };

    /// <summary>Covers the screen, then calls. A newer cover or reveal takes the place of one that still runs, whose call never comes.</summary>
    public static void FadeIn(Action? completeCallback = null, float duration = FadeInDuration)
    {
        if (Fader.Instance is { } fader) fader.Cover(duration, completeCallback);
        else completeCallback?.Invoke();
    }

    /// <summary>Covers the screen, then runs a task that no change of scene ends.</summary>
    public static void FadeIn(Func<Task> then, float duration = FadeInDuration) => FadeIn(() => { Scenes.Background.Run(then); }, duration);

    /// <summary>Covers the screen and changes the scene. The new one finds the arguments in its context.</summary>
    public static void GoTo(string scene, params IReadOnlyList<object> args) => FadeIn(() => KernelApplication.LoadScene(scene, args));

    /// <summary>Shows the screen again; presses pass at once.</summary>
    public static void FadeOut(Action? completeCallback = null, float duration = 0) => Fader.Present?.Reveal(duration, completeCallback);

    protected override void OnWake() => _group = Node.GetOrAdd<CanvasGroup>();

    private void Cover(float duration, Action? completed)
    {
        Tweens.Kill(this);
        _isAwaited = completed is not null;
        _group.Alpha = 0;
        _group.TakesPresses = true;
        Node.Active = true;
        _group.FadeTo(1, duration).Ease(Eases.QuadOut).Real().Key(this).OnComplete(() =>
        {
            _isAwaited = false;
            completed?.Invoke();
        });
    }

    private void Reveal(float duration, Action? completed)
    {
        // A scene that is only now ready must not undo the way to the next one.
        if (_isAwaited) return;
        Tweens.Kill(this);
        _group.Alpha = 1;
        _group.TakesPresses = false;
        Node.Active = true;
        _group.FadeTo(0, duration).Delay(FadeOutDelay).Ease(Eases.QuadOut).Real().Key(this).OnComplete(() =>
        {
            // First: whoever is called may cover the screen again.
            Node.Active = false;
            completed?.Invoke();
        });
    }
}
