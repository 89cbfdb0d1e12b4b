namespace Amberlyn.Level.Ui;

/// <summary>Shows the progress of a station's work, and then of the time until the finished product burns.</summary>
public abstract class UIProgress : UIBehaviourElement
{
    private Picture _progressImage;

    protected UIProgress(Picture normal, Picture danger) => (ProgressNormalImage, ProgressDangerImage, _progressImage) = (normal, danger, normal);

    public Picture ProgressNormalImage { get; }

    public Picture ProgressDangerImage { get; }

    public required Graphic ProgressNormalIcon { get; init; }

    public required Graphic ProgressDangerIcon { get; init; }

    public float Progress
    {
        get;
        set
        {
            field = value;
            _progressImage.Fill = value;
        }
    }

    public override void Show(Action? callback = null, bool force = false)
    {
        SetAsNormal();
        base.Show(callback, force);
    }

    public void SetAsNormal()
    {
        Tweens.Kill(this);
        SetLook(danger: false);
    }

    /// <param name="duration">
    /// Work time of the station, in seconds. The display begins to pulse when a fifth of this time has passed since the call.
    /// </param>
    public void SetAsDanger(float duration)
    {
        var body = TweenContainer!.Node;
        Tweens.Kill(this);
        TweenContainer.Alpha = 1;
        body.Scale = Vector2.One;
        body.ScaleTo(1.1f, 0.25f).Loops(-1, LoopKind.BackAndForth).Delay(duration * 0.2f).Key(this);
        SetLook(danger: true);
    }

    protected virtual void SetLook(bool danger)
    {
        (ProgressNormalImage.Enabled, ProgressNormalIcon.Enabled) = (!danger, !danger);
        (ProgressDangerImage.Enabled, ProgressDangerIcon.Enabled) = (danger, danger);
        _progressImage = danger ? ProgressDangerImage : ProgressNormalImage;
    }
}
