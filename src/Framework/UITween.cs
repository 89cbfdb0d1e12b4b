namespace Amberlyn.Framework;

public enum UITweenState { Opening, Opened, Closing, Closed }

/// <summary>Whether a form plays a tween when it opens. When it closes, it plays all its tweens.</summary>
public enum TweenStartAction { DoNothing, StartTween }

/// <summary>
/// Animates a part of a form when the form opens and closes; the form waits for it. Runs in real time, since many windows pause the game.
/// </summary>
public abstract class UITween : Component
{
    private Job? _process;

    public event Action<UITween>? OpenedEvent;

    public event Action<UITween>? ClosedEvent;

    public TweenStartAction StartAction { get; init; } = TweenStartAction.StartTween;

    /// <summary>Seconds before the opening animation begins.</summary>
    public float OpenDelay { get; init; }

    public float CloseDelay { get; init; }

    public UITweenState State { get; private set; } = UITweenState.Closed;

    public bool IsTweening => State is UITweenState.Opening or UITweenState.Closing;

    public void Open()
    {
        Tweens.Kill(this);
        State = UITweenState.Opening;
        Play(StartOpening(), () =>
        {
            State = UITweenState.Opened;
            OpenedEvent?.Invoke(this);
        });
    }

    public void Close()
    {
        Tweens.Kill(this);
        State = UITweenState.Closing;
        Play(StartClosing(), () =>
        {
            State = UITweenState.Closed;
            ClosedEvent?.Invoke(this);
        });
    }

    /// <summary>Puts the node into the state in which its opening begins. No form calls it yet.</summary>
    public virtual void ResetTween() { }

    /// <summary>Puts the node into the state in which its opening begins, and returns the tweens that open it.</summary>
    protected abstract Tween[] StartOpening();

    protected abstract Tween[] StartClosing();

    /// <summary>Registers the tween with the nearest form above, which then plays it and waits for it.</summary>
    protected override void OnWake() => Node.GetAbove<Form>()?.RegisterTween(this);

    // The task of a running animation ends here. Without this, the form would wait for it when it opens the next time.
    protected override void OnDisable() => State = UITweenState.Closed;

    private void Play(Tween[] tweens, Action done)
    {
        foreach (var tween in tweens) tween.Real().Key(this);
        _process?.Stop();
        _process = Node.Run(async () =>
        {
            await Wait.Until(() => !Tweens.IsTweening(this));
            done();
        });
    }
}

/// <summary>Grows the node when its form opens and shrinks it when the form closes.</summary>
public sealed class ScaleTween : UITween
{
    public float StartScale { get; init; }

    public float EndScale { get; init; } = 1;

    public float OpenDuration { get; init; } = 0.33f;

    public float CloseDuration { get; init; } = 0.33f;

    public Ease OpenEase { get; init; } = Eases.BackOut;

    public Ease CloseEase { get; init; } = Eases.BackIn;

    public override void ResetTween() => Node.Scale = new Vector2(StartScale);

    protected override Tween[] StartOpening()
    {
        ResetTween();
        return [Node.ScaleTo(EndScale, OpenDuration).Ease(OpenEase).Delay(OpenDelay)];
    }

    protected override Tween[] StartClosing() => [Node.ScaleTo(StartScale, CloseDuration).Ease(CloseEase).Delay(CloseDelay)];
}

/// <summary>Slides the node to its place when its form opens, and away when the form closes. Fades it too if it has a canvas group.</summary>
public sealed class SlideTween : UITween
{
    private Vector2 _place;

    /// <summary>Start of the slide, relative to the node's place in the open form.</summary>
    public Vector2 OpenFrom { get; init; }

    public Vector2 CloseTo { get; init; }

    public float Duration { get; init; } = 0.2f;

    public float FromAlpha { get; init; }

    public float ToAlpha { get; init; } = 1;

    public Ease Ease { get; init; } = Eases.QuadOut;

    private UiNode Ui => (UiNode)Node;

    protected override void OnWake()
    {
        base.OnWake();
        _place = Ui.AnchoredPosition;
    }

    /// <summary>Makes the node's present place the end of the slide, and puts the node at the beginning.</summary>
    public override void ResetTween()
    {
        _place = Ui.AnchoredPosition;
        ShowBeginning();
    }

    protected override Tween[] StartOpening()
    {
        ShowBeginning();
        return Slide(_place, ToAlpha, OpenDelay);
    }

    protected override Tween[] StartClosing() => Slide(_place + CloseTo, FromAlpha, CloseDelay);

    private void ShowBeginning()
    {
        Ui.AnchoredPosition = _place + OpenFrom;
        Get<CanvasGroup>()?.Alpha = FromAlpha;
    }

    private Tween[] Slide(Vector2 end, float alpha, float delay)
    {
        var move = Ui.AnchoredMoveTo(end, Duration).Ease(Ease).Delay(delay);
        return Get<CanvasGroup>() is { } group ? [move, group.FadeTo(alpha, Duration).Ease(Ease).Delay(delay)] : [move];
    }
}
