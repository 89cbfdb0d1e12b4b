namespace Amberlyn.Level.Ui;

/// <summary>Clock above a station that shows the progress of its work.</summary>
public sealed class UIClockProgress : UIProgress
{
    private const float Size = 90, TickTime = 0.3f, PulseTime = 0.25f, FadeTime = 0.25f;

    private readonly Picture _tick = Part("tick"), _alarm = Part("danger"), _glow = Part("glow");

    public UIClockProgress() : base(Part("ring"), Part("ring-danger"))
    {
        foreach (var ring in new[] { ProgressNormalImage, ProgressDangerImage }) ring.FillKind = FillKind.Radial;
        TweenContainer = new CanvasGroup();
    }

    /// <summary>Whether the clock shows an alarm, because the finished product will burn soon.</summary>
    public bool IsLate
    {
        get => _alarm.Enabled;
        set
        {
            Tweens.Kill(_glow);
            _alarm.Enabled = _glow.Enabled = value;
            if (!value) return;
            _glow.Alpha = 0.3f;
            _glow.FadeTo(1, PulseTime).Loops(-1, LoopKind.BackAndForth).Key(_glow);
        }
    }

    /// <summary>Shows that the product is finished and can't burn.</summary>
    public void SetAsDone()
    {
        SetAsNormal();
        (ProgressNormalIcon.Enabled, _tick.Enabled) = (false, true);
    }

    /// <summary>
    /// Hides the clock. If the work is finished, a check mark appears first. Runs in real time: otherwise, while a lesson pauses the level, the clock
    /// would stay above an empty station.
    /// </summary>
    public override void Hide(Action? callback = null, bool force = false)
    {
        Tweens.Kill(this);
        if (force)
        {
            base.Hide(callback, force);
            return;
        }
        SetEnabled(false);
        var isDone = !ProgressDangerIcon.Enabled && Progress >= 1;
        if (isDone)
        {
            (ProgressNormalIcon.Enabled, _tick.Enabled) = (false, true);
            _tick.Node.PunchScale(new Vector2(0.3f), TickTime, vibrato: 4).Real().Key(this);
        }
        TweenContainer!.FadeTo(0, FadeTime).Delay(isDone ? TickTime : 0).Real().Key(this).OnComplete(() => base.Hide(callback, force: true));
    }

    protected override void SetLook(bool danger)
    {
        base.SetLook(danger);
        _tick.Enabled = IsLate = false;
    }

    private static Picture Part(string name) => Image("Art/Ui/clock#" + name, Size, Size).At(0.5f, 0.5f);

    [Template(UIElementsBehaviour.Folder + nameof(UIClockProgress))]
    private static UiNode Create()
    {
        var clock = new UIClockProgress { ProgressNormalIcon = Part("work"), ProgressDangerIcon = Part("tick") };
        var body = Group(Size, Size, clock._glow, Part("disc"), clock.ProgressNormalImage, clock.ProgressDangerImage, clock.ProgressNormalIcon,
            clock.ProgressDangerIcon, clock._alarm, clock._tick).With(clock.TweenContainer!);
        body.Pivot = new Vector2(0.5f, 0);
        return new UiNode().With(clock).Add(body);
    }
}
