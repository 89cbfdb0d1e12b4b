namespace Amberlyn.Tutorials;

/// <summary>
/// A lesson lets through one press and swallows all others. Should that press be impossible, or lead nowhere, the guard ends the lesson
/// before the player is locked out. In a sound game it never acts.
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

    /// <summary>There is something to press, or time goes on.</summary>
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

    /// <summary>A press in the hole reaches the target, or something that belongs to it.</summary>
    private static bool CanBePressed(Identity? target)
    {
        if (target is not { IsAlive: true, Node.IsActive: true } || target.Node.Get<Widget>() is { Reacts: false }) return false;
        var centre = target.WorldRect.Centre;
        return World.Screen.WorldBox.Contains(centre) && Input.FindTaker(centre) is { } taker
            && (taker.IsWithin(target.Node) || target.Node.IsWithin(taker));
    }

    /// <summary>A press of the last moment has opened a window: nobody's fault, but the lesson lets nobody close it.</summary>
    private static bool IsBelowWindow(Identity? target)
    {
        if (target is not { IsAlive: true }) return false;
        var centre = target.WorldRect.Centre;
        // Most of a window takes no presses, but keeps them from what lies below.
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

    /// <summary>Two quick clicks are one attempt. Where a double click is wanted, only such attempts count.</summary>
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
