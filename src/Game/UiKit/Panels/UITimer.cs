namespace Amberlyn.UiKit;

/// <summary>Counts down to a time, about once a second. Stands still while the game is paused.</summary>
public sealed class UITimer(TextStyle? style = null) : View
{
    private double _lastTimeLeft = double.PositiveInfinity, _timeLeft = double.PositiveInfinity;
    private bool _showHours;

    public Label TimerText { get; } = Text("", style);

    /// <param name="endTime">Unix time in seconds.</param>
    public void StartCountdown(double endTime, bool showHours)
    {
        _lastTimeLeft = double.PositiveInfinity;
        _showHours = showHours;
        _timeLeft = endTime - DateTimeUtility.GetUnixTimestamp();
    }

    public void UpdateView(string timeLeft) => TimerText.Text = timeLeft;

    public string GetTimerString(double seconds)
    {
        var clock = DateTimeUtility.ToClock((int)Math.Max(0, Math.Round(seconds, 3)));
        return _showHours || seconds <= 0 ? clock : clock[^5..];
    }

    protected override void OnUpdate()
    {
        _timeLeft -= World.Clock.Delta;
        // Without a start both are infinite and their difference is no number.
        if (!(_lastTimeLeft - _timeLeft > 1)) return;
        UpdateView(GetTimerString(_timeLeft));
        _lastTimeLeft = _timeLeft;
    }

    /// <summary>For any place where a text may stand.</summary>
    public static UITimer Create(TextStyle? style = null)
    {
        var timer = new UITimer(style);
        return timer.TimerText.Node.As(timer);
    }
}
