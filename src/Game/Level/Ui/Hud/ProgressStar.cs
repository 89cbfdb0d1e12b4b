namespace Amberlyn.Level.Ui;

/// <summary>Star that pops into its empty place when a progress bar is full.</summary>
public sealed class ProgressStar : Component
{
    private const float Duration = 0.7f;

    private bool _isShown;

    public void Hide()
    {
        Tweens.Kill(this);
        Node.Active = _isShown = false;
    }

    public void Show(bool shown)
    {
        if (_isShown == shown) return;
        _isShown = shown;
        Tweens.Kill(this);
        Node.Active = true;
        Node.Scale = new Vector2(shown ? 0 : 1);
        Node.ScaleTo(shown ? 1 : 0, Duration).Ease(Eases.ElasticOut).Key(this).OnComplete(() => Node.Active = shown);
        if (shown) World.Sound.Play("star");
    }

    public static ProgressStar Create(float size) => Star(size).With(new Particles("Confetti")).Hidden().As(new ProgressStar());
}
