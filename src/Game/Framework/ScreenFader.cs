namespace Amberlyn.Framework;

/// <summary>
/// Covers the whole screen while one scene goes and the next one comes. The cover takes every press until the screen is shown
/// again. Whoever covers the screen must see to it that the next scene shows it.
/// </summary>
public sealed class ScreenFader : Component
{
    private const string Template = "UI/Behaviours/ScreenFader";
    private const float FadeInDuration = 0.3f;
    private const float FadeOutDelay = 0.1f;

    private static readonly PerGame<ScreenFader?> Present = new(() => null);

    private CanvasGroup _group = null!;
    private bool _isAwaited;

    /// <summary>Covers the screen, then calls. A newer cover or reveal takes the place of one that still runs, whose call never comes.</summary>
    public static void FadeIn(Action? completeCallback = null, float duration = FadeInDuration)
    {
        if (Find() is { } fader) fader.Cover(duration, completeCallback);
        else completeCallback?.Invoke();
    }

    /// <summary>Shows the screen again; presses pass at once.</summary>
    public static void FadeOut(Action? completeCallback = null, float duration = 0) => Present.Value?.Reveal(duration, completeCallback);

    protected override void OnWake() => _group = Node.GetOrAdd<CanvasGroup>();

    private static ScreenFader? Find()
    {
        if (Present.Value is { IsAlive: true } present) return present;
        if (KernelApplication.Scene is not { } kernel || World.Content.Create(Template) is not { } node) return null;
        kernel.Children.Add(node);
        return Present.Value = node.Get<ScreenFader>();
    }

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
            completed?.Invoke();
            Node.Active = false;
        });
    }
}
