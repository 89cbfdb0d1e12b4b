using Amberlyn.UiKit;

namespace Amberlyn.Level.BusyShop;

/// <summary>The level's head-up display and its pause window.</summary>
internal static class Hud
{
    public static UiNode Create()
    {
        var pause = Pause();
        var hud = new UiNode("HUD").Stretch();
        var target = Kit.Bar(430, 54, words: "180/300").Place(76, 27, 430, 54, Pin.TopLeft);
        target.Part.Share = 0.6f;
        var customers = Kit.Counter("Characters", 190, height: 66).Place(891, 20, 190, 66, Pin.Top);
        customers.Count.Part.Text = "7";
        return hud.Carry(target,
            Kit.Icon("CoinsCity_1", 92).Place(24, 8, 92, 92, Pin.TopLeft), Kit.Star(78, on: false).Place(470, 13, 78, 78, Pin.TopLeft),
            customers, Combo(),
            Kit.RoundButton("pause").Place(1792, 14, 104, 110, Pin.TopRight).Clicked(() => Open(pause)),
            Booster("Macaron", "3").Place(1624, 924, 124, 126, Pin.BottomRight), Booster("SkipWorktime", "2").Place(1764, 924, 124, 126, Pin.BottomRight),
            pause);
    }

    private static UiNode Combo()
    {
        var points = Kit.Row(7).At(0.5f, 0.5f);
        for (var i = 0; i < 5; i++) points.Carry(Kit.Piece(i < 3 ? "pip-on" : "pip-off", 36));
        return Kit.Group(306, 76, Kit.Piece("logo-bow", 74, 50).At(0, 0.5f, 0, -13), Kit.Image("Art/Ui/pill", 230, 56).At(1, 0, 0, 6).Carry(points)).Place(1222, 14, 306, 76, Pin.TopRight);
    }

    private static UiNode Booster(string id, string count) =>
        Kit.Slot(124).Carry(Kit.Image("Art/Boosters/" + id, 82, 76).At(0.5f, 0.5f, 0, -4), Kit.CountDisc(count).At(1, 1, 10, 10));

    private static UiNode Pause()
    {
        var window = new Window(920, 460, "PAUSE");
        var pause = new UiNode("Pause").Stretch();
        pause.Carry(Kit.Image("Art/Ui/card", 0, 0, Styles.Shade.Fade(0.62f)).Stretch(-40, -40, -40, -40), window).Hidden();
        void Close()
        {
            window.ScaleTo(0, 0.2f).Ease(Eases.BackIn).Real().OnComplete(() => pause.Active = false);
            World.Clock.Scale = 1;
            World.Sound.Play("ui_close");
        }
        window.Close.Clicked(Close);
        window.Body.Carry(
            Kit.Row(32, Setting("sound", on => World.Sound.EffectsMuted = !on), Setting("music", on => World.Sound.MusicMuted = !on)),
            Kit.GreenButton("CONTINUE", 420, 120, "play", 50).Clicked(Close));
        return pause;
    }

    private static UiNode Setting(string symbol, Action<bool> changed)
    {
        var setting = Kit.Switch();
        setting.Part.SetSilently(true);
        setting.Part.Changed += changed;
        return Kit.Card(250, 96, null, Kit.Row(20, Kit.Symbol(symbol, 56, Styles.Wine), setting).At(0.5f, 0.5f));
    }

    private static void Open(UiNode pause)
    {
        World.Clock.Scale = 0;
        World.Sound.Play("ui_open");
        pause.Active = true;
        var window = pause.Children[1];
        Tweens.Kill(window);
        window.Scale = Vector2.Zero;
        window.ScaleTo(1, 0.33f).Ease(Eases.BackOut).Real();
    }
}
