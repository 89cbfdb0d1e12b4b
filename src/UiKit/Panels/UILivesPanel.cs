namespace Amberlyn.UiKit;

/// <summary>Shows the number of lives on the icon and the time until the next one beside it.</summary>
public sealed class UILivesPanel : UIResourcePanel
{
    private const string BaseIcon = "Art/Icons/Energy", InfiniteIcon = "Art/Icons/EnergyInfinite";

    private int _lives, _timer, _infiniteTimer;
    private bool _isInfinite;

    public UILivesPanel(float width) : base("Energy", width, plus: true)
    {
        ExtraCountText = Text("5", Styles.Counter).At(0.5f, 0.5f, 0, -2);
        ShowExtraCount = true;
    }

    public Picture IconImage => Pill.Icon;

    /// <summary>Plus button; hidden while the player has the maximum of lives or unlimited ones.</summary>
    public Node PlusImage => Pill.Plus!;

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

    /// <summary>Seconds that unlimited lives still last.</summary>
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
        Pill.ShowPlus(!_isInfinite && !IsMax);
        if (_isInfinite) Count = DateTimeUtility.ToShortClock(_infiniteTimer);
        else if (IsMax) CountTextTerm = ScriptTerms.ENERGY_MAX;
        else Count = DateTimeUtility.ToShortClock(_timer);
    }
}
