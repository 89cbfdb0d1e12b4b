using Amberlyn.Progress;

namespace Amberlyn.Level.BusyShop;

/// <summary>Stops the game. Boosters that are chosen here act when it goes on.</summary>
internal sealed class PauseWindow : UiNode
{
    [StaticInject] private static ISettingsDataProvider? _settings = null;

    private readonly IReadOnlyList<Booster> _boosters;
    private readonly Window _window;
    private bool _isOpen;

    public PauseWindow(IReadOnlyList<Booster> boosters, Action? toMap, Action? again) : base("Pause")
    {
        _boosters = boosters;
        var words = Column(8, [.. boosters.Select(booster => Text(booster.Words, Styles.Body, room: 720))]).At(0.5f, 0.5f);
        var help = Pressable(760, 208, Card(760, 208, Styles.CardLit, words)).At(0.5f, 0.5f).Hidden();
        help.Clicked(() => help.Active = false);
        _window = new Window(920, 740, ScriptTerms.PAUSE,
            Row(32, Setting("sound", () => _settings?.SoundsEnabled, on => _settings?.SoundsEnabled = on),
                Setting("music", () => _settings?.MusicEnabled, on => _settings?.MusicEnabled = on)),
            Card(760, 208, null,
                Row(18, Text(ScriptTerms.BOOSTERS, Styles.RowHead), RoundButton("info", 56).Clicked(() => help.Active = true)).At(0, 0.5f, 34, 0),
                Row(30, [.. boosters.Select(booster => booster.Choice())]).At(1, 0.5f, -34, 0),
                help),
            Row(30, RoundButton("map", 116, Look.Rose).Clicked(() => Leave(toMap)), RoundButton("restart", 116, Look.Honey).Clicked(() => Leave(again)),
                GreenButton(ScriptTerms.CONTINUE, 420, 120, "play", 50).Clicked(Toggle)));
        _window.Close.Clicked(Toggle);
        this.Add(Image("Art/Ui/card", 0, 0, Styles.Shade.Fade(0.62f)).Stretch(-40, -40, -40, -40), _window).Hidden().Stretch();
    }

    private event Action? Opening;

    public void Toggle()
    {
        _isOpen = !_isOpen;
        World.Clock.Scale = _isOpen ? 0 : 1;
        World.Sound.Play(_isOpen ? "ui_open" : "ui_close");
        Tweens.Kill(_window);
        if (_isOpen)
        {
            Opening?.Invoke();
            if (!Active) _window.Scale = Vector2.Zero;
            Active = true;
            _window.ScaleTo(1, 0.33f).Ease(Eases.BackOut).Real();
            return;
        }
        _window.ScaleTo(0, 0.2f).Ease(Eases.BackIn).Real().OnComplete(() => Active = false);
        foreach (var booster in _boosters) booster.UseChosen();
    }

    private void Leave(Action? to)
    {
        Toggle();
        to?.Invoke();
    }

    private UiNode Setting(string symbol, Func<bool?> isOn, Action<bool> changed)
    {
        var setting = Switch();
        // The window is built before its scene has services.
        Opening += () => setting.Part.SetSilently(isOn() ?? true);
        setting.Part.Changed += changed;
        return Card(250, 96, null, Row(20, Symbol(symbol, 56, Styles.Wine), setting).At(0.5f, 0.5f));
    }
}
