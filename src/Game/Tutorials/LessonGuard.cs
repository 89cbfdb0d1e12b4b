namespace Amberlyn.Tutorials;

/// <summary>
/// Ends a lesson that would lock the player out. A lesson that asks for a press blocks all others. If that press is impossible or has no
/// effect, the player can do nothing else. The guard logs an error, or only a warning if a window covers the lesson's target.
/// </summary>
internal sealed class LessonGuard(TutorialBaseState lesson) : Component
{
    private const float LongestWithoutTarget = 2, LongestBlocked = 15, LongestAfterClicks = 1, DoubleClick = 0.3f;
    private const int MaxClicks = 5;

    private Step? _step;
    private bool _isAway;
    private float _missing, _blocked, _sinceClicks;
    private int _clicks;
    private double _clickedAt;

    protected override void OnUpdate()
    {
        var step = lesson.CurrentStep;
        if (step != _step) (_step, _isAway, _missing, _blocked, _sinceClicks, _clicks) = (step, false, 0, 0, 0, 0);
        if (step is null || !lesson.IsActive || OutsideQuestion.IsOpen) return;
        var shown = TutorialBehaviour.Now;
        CheckWayOn(shown);
        if (!lesson.IsShowing || shown is not { IsGlobal: false }) return;
        var target = shown.Target;
        if (target is not null || shown.IsLost) CheckTarget(target);
        if (target is null) return;
        KeepInView(target);
        CheckClicks(step, target);
    }

    /// <summary>Ends the lesson if presses are blocked or the game is paused for too long, and there is nothing to press.</summary>
    private void CheckWayOn(ITutorialOverlay? shown)
    {
        var canPress = shown is null ? !ScreenBlocker.IsUp && !lesson.HoldsTime : shown.IsGlobal || shown.Target is not null;
        _blocked = canPress || ScreenFader.IsUp ? 0 : _blocked + World.Clock.RealDelta;
        if (_blocked > LongestBlocked) GiveUp("nothing leads on");
    }

    private void CheckTarget(Identity? target)
    {
        _missing = ScreenFader.IsUp || CanBePressed(target) ? 0 : _missing + World.Clock.RealDelta;
        if (_missing > LongestWithoutTarget) GiveUp($"{target?.ToString() ?? "its target"} cannot be pressed", isFault: !IsBelowWindow(target));
    }

    /// <summary>Returns true if a press on the target would reach it, a part of it, or a node that it is part of.</summary>
    private static bool CanBePressed(Identity? target)
    {
        if (target is not { IsAlive: true, Node.IsActive: true } || target.Node.Get<Widget>() is { Reacts: false }) return false;
        var centre = target.WorldRect.Centre;
        return World.Screen.WorldBox.Contains(centre) && Input.FindTaker(centre) is { } taker
            && (taker.IsWithin(target.Node) || target.Node.IsWithin(taker));
    }

    /// <summary>
    /// Returns true if a window covers the target. This is not the lesson's fault: the player may have opened the window just before the lesson
    /// began. The lesson must still end, because it keeps the player from closing the window.
    /// </summary>
    private static bool IsBelowWindow(Identity? target)
    {
        if (target is not { IsAlive: true }) return false;
        var centre = target.WorldRect.Centre;
        // Look for the window itself, too: most of its parts do not handle presses, but still keep them from what lies below.
        return Input.FindTaker(centre)?.Get<DestroyWhenHidden>() is not null
            || Painter.Under(centre) is [var front, ..] && Scenes.FindAll<Form>().Any(form => form.ShowFader && front.Node.IsWithin(form.Node));
    }

    private void KeepInView(Identity target)
    {
        var wasAway = _isAway;
        _isAway = target.IsAlive && !IsSeen(target.WorldRect);
        if (_isAway && !wasAway) lesson.BringIntoView(target);
    }

    private static bool IsSeen(Box box) => World.Screen.WorldBox.Contains(box.Min) && World.Screen.WorldBox.Contains(box.Max);

    /// <summary>
    /// Ends the lesson after several clicks on the target without an effect. A double click counts as one click. If the step wants a double click,
    /// only double clicks count.
    /// </summary>
    private void CheckClicks(Step step, Identity target)
    {
        if (World.Input.WentDown && target.WorldRect.Contains(World.Input.WorldPosition))
        {
            var isSecond = World.Clock.RealTime - _clickedAt < DoubleClick;
            _clickedAt = isSecond ? 0 : World.Clock.RealTime;
            if (isSecond == step.WantsDoubleClick) _clicks++;
        }
        if (_clicks >= MaxClicks && (_sinceClicks += World.Clock.RealDelta) > LongestAfterClicks) GiveUp($"{target} leads nowhere");
    }

    private void GiveUp(string why, bool isFault = true)
    {
        var story = $"The lesson {lesson.Id} is stuck in {_step?.Name}: {why}";
        if (isFault) Log.Error(story);
        else Log.Warning(story);
        lesson.GiveUp();
    }
}
