namespace Amberlyn.UiKit;

/// <summary>Counts down the seconds to a point in time.</summary>
/// <param name="runsInPause">Whether the text also changes while the game is paused. The time itself always runs on.</param>
public sealed class UITimer(TextStyle? style = null, bool runsInPause = false) : View
{
    private double? _endTime, _lastTimeLeft;
    private bool _showHours;

    public Label TimerText { get; } = Text("", style);

    /// <param name="endTime">Unix time in seconds.</param>
    public void StartCountdown(double endTime, bool showHours) => (_endTime, _lastTimeLeft, _showHours) = (endTime, null, showHours);

    public void UpdateView(string timeLeft) => TimerText.Text = timeLeft;

    public string GetTimerString(double seconds)
    {
        var clock = DateTimeUtility.ToClock((int)Math.Max(0, Math.Round(seconds, 3)));
        return _showHours || seconds <= 0 ? clock : clock[^5..];
    }

    protected override void OnUpdate()
    {
        if (_endTime is not { } end || (World.Clock.Delta == 0 && !runsInPause && _lastTimeLeft is not null)) return;
        var left = Math.Floor(end - DateTimeUtility.GetUnixTimestamp(floorToInt: false));
        if (left == _lastTimeLeft) return;
        UpdateView(GetTimerString(left));
        _lastTimeLeft = left;
    }

    /// <summary>Creates a timer together with its label, ready to be placed in a window.</summary>
    public static UITimer Create(TextStyle? style = null, bool runsInPause = false)
    {
        var timer = new UITimer(style, runsInPause);
        return timer.TimerText.Node.As(timer);
    }
}
