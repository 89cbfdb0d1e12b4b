namespace Amberlyn.Tutorials;

/// <summary>
/// A lesson lets through one press and swallows all others. Should that press be impossible, or lead nowhere, the guard ends the lesson
/// before the player is locked out. In a sound game it never acts.
/// </summary>
internal sealed class LessonGuard(TutorialBaseState lesson) : Component
{
    private const float LongestWithoutTarget = 2, LongestBlocked = 15, LongestAfterClicks = 1, DoubleClick = 0.3f;
    private const int MostClicks = 5;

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
        var seconds = World.Clock.RealDelta;
        var shown = TutorialBehaviour.Now;
        var canPress = shown is null ? !ScreenBlocker.IsUp && !lesson.HoldsTime : shown.IsGlobal || shown.Target is not null;
        _blocked = canPress || ScreenFader.IsUp ? 0 : _blocked + seconds;
        if (_blocked > LongestBlocked) GiveUp("nothing leads on");
        if (!lesson.IsShowing || shown is not { IsGlobal: false }) return;
        var target = shown.Target;
        if (target is null && !shown.IsLost) return;
        _missing = CanBePressed(target) ? 0 : _missing + seconds;
        if (_missing > LongestWithoutTarget) GiveUp($"{target?.ToString() ?? "its target"} cannot be pressed", isFault: !IsBelowWindow(target));
        if (target is null) return;
        var wasAway = _isAway;
        _isAway = target.IsAlive && !(World.Screen.WorldBox.Contains(target.WorldRect.Min) && World.Screen.WorldBox.Contains(target.WorldRect.Max));
        if (_isAway && !wasAway) lesson.BringIntoView(target);
        CountClicks(step, target);
        if (_clicks >= MostClicks && (_sinceClicks += seconds) > LongestAfterClicks) GiveUp($"{target} leads nowhere");
    }

    /// <summary>A press in the hole reaches the target, or something that belongs to it.</summary>
    private static bool CanBePressed(Identity? target)
    {
        if (target is not { IsAlive: true, Node.IsActive: true } || target.Node.Get<Widget>() is { Reacts: false }) return false;
        var centre = target.WorldRect.Centre;
        return World.Screen.WorldBox.Contains(centre) && Input.FindTaker(centre) is { } taker && (taker.IsWithin(target.Node) || target.Node.IsWithin(taker));
    }

    /// <summary>A press of the last moment has opened a window: nobody's fault, but the lesson lets nobody close it.</summary>
    private static bool IsBelowWindow(Identity? target) =>
        target is { IsAlive: true } && Input.FindTaker(target.WorldRect.Centre) is { } taker &&
            (taker.Get<GoesWhenHidden>() is not null || Scenes.FindAll<Form>().Any(form => form.ShowFader && taker.IsWithin(form.Node)));

    /// <summary>Two quick clicks are one attempt. Where a double click is wanted, only such attempts count.</summary>
    private void CountClicks(Step step, Identity target)
    {
        if (!World.Input.WentDown || !target.WorldRect.Contains(World.Input.WorldPosition)) return;
        var isSecond = World.Clock.RealTime - _clickedAt < DoubleClick;
        _clickedAt = isSecond ? 0 : World.Clock.RealTime;
        if (isSecond == step.WantsDoubleClick) _clicks++;
    }

    private void GiveUp(string why, bool isFault = true)
    {
        var story = $"The lesson {lesson.Id} is stuck in {_step?.Name}: {why}";
        if (isFault) Log.Error(story);
        else Log.Warning(story);
        lesson.GiveUp();
    }
}
