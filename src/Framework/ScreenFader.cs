namespace Amberlyn.Framework;

/// <summary>
/// Covers the whole screen during a change of scene and takes every press. The cover stays until the new scene calls <see cref="FadeOut"/>.
/// </summary>
public sealed class ScreenFader : Component
{
    private const float FadeInDuration = 0.3f;
    private const float FadeOutDelay = 0.1f;

    private static readonly Lasting<ScreenFader> Fader = new("UI/Behaviours/ScreenFader");

    private CanvasGroup _group = null!;
    private bool _isAwaited;

    /// <summary>Whether the cover is fading in or hides the whole screen.</summary>
    public static bool IsUp => Fader.Present is { Node.Active: true } fader && (fader._group.TakesPresses || fader._group.Alpha >= 1);

    /// <summary>Whether the cover hides the whole screen while the next scene gets ready.</summary>
    public static bool IsClosed => Fader.Present is { Node.Active: true, _isAwaited: false, _group.TakesPresses: true };

    /// <summary>Covers the screen, then calls the callback. If another <c>FadeIn</c> begins before that, this callback is never called.</summary>
    public static void FadeIn(Action? completeCallback = null, float duration = FadeInDuration)
    {
        if (Fader.Instance is { } fader) fader.Cover(duration, completeCallback);
        else completeCallback?.Invoke();
    }

    /// <summary>Covers the screen, then runs a task that does not end with the present scene.</summary>
    public static void FadeIn(Func<Task> then, float duration = FadeInDuration) => FadeIn(() => { Scenes.Background.Run(then); }, duration);

    /// <summary>Covers the screen and changes the scene. The new scene finds the arguments in <see cref="KernelApplication.Args"/>.</summary>
    public static void GoTo(string scene, params IReadOnlyList<object> args) => FadeIn(() => KernelApplication.LoadScene(scene, args));

    /// <summary>Fades the cover out; it lets presses through at once. Does nothing while a <c>FadeIn</c> with a callback is running.</summary>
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
        // Keep the screen covered: a FadeIn is running, whose callback needs the cover.
        if (_isAwaited) return;
        Tweens.Kill(this);
        _group.Alpha = 1;
        _group.TakesPresses = false;
        Node.Active = true;
        _group.FadeTo(0, duration).Delay(FadeOutDelay).Ease(Eases.QuadOut).Real().Key(this).OnComplete(() =>
        {
            // Hide the cover first: the callback may cover the screen again.
            Node.Active = false;
            completed?.Invoke();
        });
    }
}
