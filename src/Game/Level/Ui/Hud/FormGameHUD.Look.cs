using Amberlyn.Level.Boosters;
using Amberlyn.Level.Effects;

namespace Amberlyn.Level.Ui;

/// <content>Creates the parts of the HUD and attaches them to the edges of the screen.</content>
public sealed partial class FormGameHUD
{
    private const int ComboLength = Consts.Game.Common.MaxComboPoints;

    private UiNode _corner = new();

    public UILevelTargetIcon TargetIcon { get; } = UILevelTargetIcon.Create(92);

    public Slider TargetProgressSlider { get; } = OnPill(Bar(430, 54, words: "", bare: true));

    public Slider TargetOvercompleteProgressSlider { get; } = OnPill(Bar(170, 40, Look.Honey, bare: true));

    public Label TargetLabel => TargetProgressSlider.Node.Caption();

    public ProgressStar CompleteStar { get; } = ProgressStar.Create(78);

    public ProgressStar OvercompleteStar { get; } = ProgressStar.Create(58);

    public UiNode TargetCompletedMark { get; } = Piece("check-badge", 44);

    /// <summary>Counter of the coins earned in the level; hidden if the level's target counts coins itself.</summary>
    public CounterPill AdditionalContainer { get; } = Counter("CoinsCity_1", 180);

    public Label AdditionalLabel => AdditionalContainer.Count;

    public UILevelTargetIcon ConditionIcon { get; } = UILevelTargetIcon.Create(88);

    public Label ConditionLabelSimple { get; } = Text("", Styles.Outlined(42, Styles.Cover), room: 120);

    public UiNode ConditionLabelSimpleContainer { get; } = Image("Art/Ui/pill", 190, 66);

    public Label ConditionLabelCircle { get; } = Text("", Styles.Outlined(42, Styles.Cover), room: 120);

    public UiNode ConditionLabelCircleContainer { get; } = Image("Art/Ui/pill", 190, 66);

    public UILevelTargetIcon LoseConditionIcon { get; } = UILevelTargetIcon.Create(54);

    public UiNode LoseConditionContainer { get; } = Image("Art/Ui/round#rose", 78, 82);

    /// <summary>Length of the current combo, shown as a row of coat buttons that light up.</summary>
    public Slider ComboPoints { get; } = new() { Max = ComboLength };

    public Slider ComboTimer { get; } = Bar(200, 12, Look.Honey);

    public UIOfferedBoostersPanel BoostersPanel { get; } = UIOfferedBoostersPanel.Create(16);

    /// <summary>Glow and mark at the icon of the level's target, visible while a booster brings extra coins.</summary>
    public IReadOnlyList<UiNode> ExtraCoinsParticles { get; } =
        [Image("Art/Effects/extra-coins#halo", 156, 156), Image("Art/Effects/extra-coins#mark", 50, 50)];

    [Template(UIManager.Folder + FormNames.GameHUD)]
    private static UiNode Create()
    {
        var form = new FormGameHUD();
        // Each city has a coin of its own, which IconBehaviour shows.
        form.AdditionalContainer.Icon.With(new IconBehaviour());
        var pause = RoundButton("pause").Clicked(form.PauseClickedExecute).With(new Identity("UI_Button", "Pause"));
        return new UiNode().With(form, new FormGameHUDMediator()).Stretch().Add(
            Forms.SlideIn(150, form.Goal(), form.Condition()),
            form._corner = Forms.SlideIn(0, form.Combo(), form.AdditionalContainer.Place(1576, 24, 180, 58, Pin.TopRight),
                pause.Place(1792, 14, 104, 110, Pin.TopRight)),
            Forms.SlideIn(-180, form.BoostersPanel.At(1, 1, -32, -30)),
            form.Tip());
    }

    /// <summary>Puts a rounded panel behind a progress bar: the bar's own background would be hard to see in front of the shop.</summary>
    private static Ui<Slider> OnPill(Ui<Slider> bar)
    {
        var pill = Image("Art/Ui/pill", 0, 0).Stretch();
        bar.Add(pill);
        pill.PlaceFirst();
        return bar;
    }

    private UiNode Goal()
    {
        TargetIcon.Node.With(new Identity("UI_GameHUD", "TargetIcon"));
        return Group(700, 92,
            TargetOvercompleteProgressSlider.At(0, 0, 496, 26), TargetProgressSlider.At(0, 0, 52, 19),
            ExtraCoinsParticles[0].With(new BoosterExtraCoins(ExtraCoinsParticles[1])).At(0, 0, -32, -32), TargetIcon.At(0, 0),
            ExtraCoinsParticles[1].At(0, 0, -14, 48), TargetCompletedMark.At(0, 0, 56, 48),
            Star(78, on: false).Add(CompleteStar).At(0, 0, 446, 5), Star(58, on: false).Add(OvercompleteStar).At(0, 0, 640, 17))
            .Place(24, 8, 700, 92, Pin.TopLeft);
    }

    private UiNode Condition() =>
        Group(190, 66,
            ConditionLabelSimpleContainer.Add(ConditionLabelSimple.At(0.5f, 0.5f, 30, -2)),
            ConditionLabelCircleContainer.Add(ConditionLabelCircle.At(0.5f, 0.5f, 30, -2)),
            ConditionIcon.At(0, 0.5f, -44, -2),
            LoseConditionContainer.With(new Identity("UI_GameHUD", "LoseCondition")).Add(LoseConditionIcon.At(0.5f, 0.5f, 0, -3)).At(1, 0.5f, 92, 2))
            .With(new Identity("UI_GameHUD", "ConditionPanel")).Place(891, 20, 190, 66, Pin.Top);

    private UiNode Combo()
    {
        var buttons = Row(7).At(1, 0.5f, -13, -1);
        for (var i = 0; i < ComboLength; i++) buttons.Add(Piece("pip-off:night", 36));
        ComboPoints.Changed += points =>
        {
            for (var i = 0; i < ComboLength; i++)
                ((Ui<Picture>)buttons.Children[i]).Part.Key = points > i + 0.5f ? "Art/Ui/pip-on" : "Art/Ui/pip-off:night";
        };
        return Group(328, 58, Image("Art/Ui/pill", 272, 58).At(1, 0.5f).With(ComboPoints).Add(buttons), Piece("logo-bow", 96, 64).At(0, 0.5f),
            ComboTimer.At(1, 1, -17, 17)).With(new Identity("UI_GameHUD", "ComboRoot")).Place(1200, 24, 328, 58, Pin.TopRight);
    }
}
