namespace Amberlyn.Framework;

/// <summary>Small element that pops up over the game or a window: a bubble, a hint or a flying reward.</summary>
public abstract class UIBehaviourElement : Component
{
    private const float Duration = 0.33f;

    private CanvasGroup? _canvasGroup;

    /// <summary>The part that fades and grows when the element is shown; if null, the element appears without animation.</summary>
    public CanvasGroup? TweenContainer { get; init; }

    /// <summary>Shows the element with an animation, then calls the callback. If <paramref name="force"/> is true, there is no animation.</summary>
    public virtual void Show(Action? callback = null, bool force = false)
    {
        SetEnabled(true);
        TweenContainer?.Alpha = 0;
        TweenContainer?.Node.Scale = new Vector2(0.5f);
        Play(1, 1, Eases.BackOut, callback, force);
    }

    public virtual void Hide(Action? callback = null, bool force = false)
    {
        SetEnabled(false);
        Play(0, 0.5f, Eases.BackIn, callback, force);
    }

    /// <summary>Lets the element take presses, or lets them pass through it.</summary>
    public void SetEnabled(bool flag)
    {
        // Get the canvas group here, not in OnWake: an element may be shown before it wakes, in a layer that is not open yet.
        _canvasGroup ??= Node.GetOrAdd<CanvasGroup>();
        _canvasGroup.TakesPresses = flag;
    }

    protected override void OnDestroy() => Tweens.Kill(this);

    private void Play(float alpha, float scale, Ease ease, Action? callback, bool force)
    {
        Tweens.Kill(this);
        if (TweenContainer is not { } container)
        {
            callback?.Invoke();
            return;
        }
        if (force)
        {
            container.Alpha = alpha;
            container.Node.Scale = new Vector2(scale);
            callback?.Invoke();
            return;
        }
        container.Node.ScaleTo(scale, Duration).Ease(ease).Key(this);
        container.FadeTo(alpha, Duration).Key(this).OnComplete(() => callback?.Invoke());
    }
}
