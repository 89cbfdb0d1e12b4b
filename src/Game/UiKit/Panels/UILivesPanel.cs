namespace Amberlyn.UiKit;

/// <summary>Lives on the icon, beside it the time until the next one.</summary>
public sealed class UILivesPanel : UIResourcePanel
{
    private int _lives, _timer, _infiniteTimer;
    private bool _isInfinite;

    public required Picture IconImage { get; init; }

    public required string BaseIcon { get; init; }

    public required string InfiniteIcon { get; init; }

    /// <summary>Shown while lives come back.</summary>
    public required Node PlusImage { get; init; }

    public bool IsMax => _lives >= Consts.Common.MaxLives;

    public int Lives
    {
        get => _lives;
        set
        {
            _lives = value;
            ShowLives();
        }
    }

    /// <summary>Seconds until the next life.</summary>
    public int Timer
    {
        get => _timer;
        set
        {
            _timer = value;
            UpdateTimerText();
        }
    }

    /// <summary>Seconds for which lives don't run out.</summary>
    public int InfiniteTimer
    {
        get => _infiniteTimer;
        set
        {
            _infiniteTimer = value;
            UpdateTimerText();
        }
    }

    public bool IsInfinite
    {
        get => _isInfinite;
        set
        {
            _isInfinite = value;
            ShowLives();
        }
    }

    private void ShowLives()
    {
        ExtraCount = _isInfinite ? "" : $"{_lives}";
        UpdateTimerText();
    }

    private void UpdateTimerText()
    {
        IconImage.Key = _isInfinite ? InfiniteIcon : BaseIcon;
        PlusImage.Active = !_isInfinite && !IsMax;
        if (_isInfinite) Count = Left(TimeSpan.FromSeconds(_infiniteTimer));
        else if (IsMax) CountTextTerm = ScriptTerms.ENERGY_MAX;
        else Count = $"{_timer / 60 % 60:D2}:{_timer % 60:D2}";
    }

    private static string Left(TimeSpan time) => time switch
    {
        { Days: > 0 } => string.Format(ScriptLocalization.DAY_COUNT_FORMAT, time.Days),
        { Hours: > 0 } => $"{time.Hours}:{time.Minutes:D2}:{time.Seconds:D2}",
        _ => $"{time.Minutes:D2}:{time.Seconds:D2}",
    };
}
