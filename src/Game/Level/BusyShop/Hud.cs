namespace Amberlyn.Level.BusyShop;

/// <summary>What the player has earned so far, and what he can do beside serving.</summary>
internal sealed class Hud : UiNode
{
    private const int Target = 300, Coins = 4, ComboLength = 5, ComboReward = 50;

    private readonly Ui<Slider> _bar = Bar(430, 54, words: "").Place(76, 27, 430, 54, Pin.TopLeft);
    private readonly Ui<Picture> _purse = Icon("CoinsCity_1", 92).Place(24, 8, 92, 92, Pin.TopLeft);
    private readonly Ui<Picture> _star = Star(78, on: false).Place(470, 13, 78, 78, Pin.TopLeft);
    private readonly CounterPill _customers = Counter("Characters", 190, height: 66).Place(891, 20, 190, 66, Pin.Top);
    private readonly Ui<Stack> _combo = Row(7).At(0.5f, 0.5f);
    private int _earned, _goal = Target, _served, _inARow, _factor = 1;

    public Hud(Shop shop, Action? toMap, Action? again) : base("HUD")
    {
        var macaron = new Booster("Macaron", 3, Explain(ScriptTerms.BOOSTER_TYPES.MACARON_TITLE, ScriptTerms.BOOSTER_TYPES.MACARON_DESC, 100), shop.Cheer);
        var thread = new Booster("ExtraCoins", 5, Explain(ScriptTerms.BOOSTER_TYPES.EXTRA_COINS_TITLE, ScriptTerms.BOOSTER_TYPES.EXTRA_COINS_DESC, 2), () => _factor = 2);
        var hands = new Booster("SkipWorktime", 2, Explain(ScriptTerms.BOOSTER_TYPES.SKIP_WORKTIME_TITLE, ScriptTerms.BOOSTER_TYPES.SKIP_WORKTIME_DESC), shop.Restock);
        Pause = new PauseWindow([macaron, thread, hands], toMap, again);
        for (var i = 0; i < ComboLength; i++) _combo.Add(Piece("pip-off:night", 36));
        var pips = Group(306, 76, Piece("logo-bow", 74, 50).At(0, 0.5f, 0, -13), Image("Art/Ui/pill", 230, 56).At(1, 0, 0, 6).Add(_combo));
        this.Stretch();
        this.Add(_bar, _purse, _star, _customers, pips.Place(1222, 14, 306, 76, Pin.TopRight),
            RoundButton("pause").Place(1792, 14, 104, 110, Pin.TopRight).Clicked(Pause.Toggle),
            macaron.Tile().Place(1624, 924, 124, 126, Pin.BottomRight), hands.Tile().Place(1764, 924, 124, 126, Pin.BottomRight),
            Pause);
        ShowEarned();
    }

    public PauseWindow Pause { get; }

    /// <summary>Coins fly from a place of the world into the purse.</summary>
    public void Earn(int amount, Vector2 from)
    {
        for (var i = 0; i < Coins; i++)
        {
            var (coin, worth) = (Icon("CoinsCity_1", 60), amount * (i + 1) / Coins - amount * i / Coins);
            Children.Add(coin);
            coin.WorldPosition = from + World.Chance.InUnitCircle * 0.5f;
            coin.WorldMoveTo(_purse.WorldPosition, 0.6f).Ease(Eases.CircIn).Delay(0.08f * i).OnComplete(() =>
            {
                coin.Destroy();
                World.Sound.Play("coin");
                _earned += worth * _factor;
                if (_earned >= _goal) Celebrate();
                ShowEarned();
            });
        }
    }

    /// <summary>A customer goes. Several happy ones in a row bring a reward.</summary>
    public void Count(bool happy)
    {
        if (happy) _customers.Count.Part.Text = $"{++_served}";
        _inARow = happy ? _inARow % ComboLength + 1 : 0;
        for (var i = 0; i < ComboLength; i++) ((Ui<Picture>)_combo.Children[i]).Part.Key = i < _inARow ? "Art/Ui/pip-on" : "Art/Ui/pip-off:night";
        if (_inARow < ComboLength) return;
        World.Sound.Play("combo_4");
        Earn(ComboReward, _combo.WorldPosition);
    }

    private static string Explain(string title, string description, int number = 0) => $"{Term.Text(title)}: {string.Format(Term.Text(description), number)}";

    private void Celebrate()
    {
        _goal += Target;
        _factor = 1;
        World.Sound.Play("star");
        var star = Star(78).At(0.5f, 0.5f).With(new Particles("Confetti"));
        _star.Add(star);
        star.Scale = Vector2.Zero;
        star.Sequence().Append(star.ScaleTo(1.4f, 0.4f).Ease(Eases.BackOut)).Interval(2.5f).Append(star.ScaleTo(0, 0.3f)).OnComplete(star.Destroy);
    }

    private void ShowEarned()
    {
        _bar.Caption().Text = $"{_earned}/{_goal}";
        _bar.Part.Share = (_earned - _goal + Target) / (float)Target;
    }
}
