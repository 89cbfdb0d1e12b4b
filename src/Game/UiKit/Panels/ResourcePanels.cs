namespace Amberlyn.UiKit;

/// <summary>The counters of the head-up displays. Only one of a kind at a time may be the target of flying rewards.</summary>
public static class ResourcePanels
{
    public static Ui<UICoinsPanel> Coins(float width = 240, bool isTarget = false)
    {
        var (pill, icon) = Counter("CoinsCity_1", width, RewardTypes.Coins, plus: false);
        var panel = Wrap(pill, new UICoinsPanel { CountText = pill.Count, Icon = icon }, isTarget ? "UI_CoinsPanel" : null);
        Hint(panel, panel.Part.HintButtonClickedExecute);
        return panel;
    }

    public static Ui<UIGemsPanel> Gems(float width = 200, bool isTarget = false)
    {
        var (pill, icon) = Counter("Gems", width, RewardTypes.Gems, plus: true);
        var panel = new UIGemsPanel { CountText = pill.Count, Icon = icon, BuyButton = pill.Plus! };
        return Wrap(pill, panel, isTarget ? "UI_GemsPanel" : null);
    }

    public static Ui<UIFabricsPanel> Fabrics(float width = 190, bool isTarget = false)
    {
        var (pill, icon) = Counter("Fabrics", width, RewardTypes.Fabrics, plus: false);
        return Wrap(pill, new UIFabricsPanel { CountText = pill.Count, Icon = icon }, isTarget ? "UI_FabricsPanel" : null);
    }

    public static Ui<UIPassesPanel> Passes(float width = 160)
    {
        var (pill, icon) = Counter("Pass", width, RewardTypes.Pass, plus: false);
        icon.Node.Components.Add(new Identity { Group = "UI_PassesPanel", Id = "PassImage" });
        var shine = Piece("burst", 190).At(0.5f, 0.5f);
        icon.Node.Parent!.Children.Add(shine);
        shine.PlaceFirst();
        shine.AnchorMin = shine.AnchorMax = new Vector2(0, 0.5f);
        shine.AnchoredPosition = new Vector2(10, 0);
        var panel = Wrap(pill, new UIPassesPanel { CountText = pill.Count, Icon = icon, PassRecieveFx = shine }, null);
        Hint(panel, panel.Part.HintButtonClickedExecute);
        return panel;
    }

    /// <summary>The number of lives on the heart, the time until the next one beside it.</summary>
    public static Ui<UILivesPanel> Lives(float width = 190)
    {
        var pill = Kit.Counter("Energy", width, plus: true);
        var lives = Text("5", Styles.Counter).At(0.5f, 0.5f, 0, -2);
        pill.Icon.Children.Add(lives);
        pill.Components.Add(new Identity { Group = "UI_LivesPanel", Id = "LivesCountPanel" });
        return Wrap(pill, new UILivesPanel
        {
            CountText = pill.Count, ExtraCountText = lives, ShowExtraCount = true, BuyButton = pill.Plus!, PlusImage = pill.Plus!,
            IconImage = pill.Icon, BaseIcon = "Art/Icons/Energy", InfiniteIcon = "Art/Icons/EnergyInfinite",
        }, null);
    }

    private static (CounterPill Pill, IconBehaviour Icon) Counter(string icon, float width, RewardTypes type, bool plus)
    {
        var pill = Kit.Counter(icon, width, plus);
        var behaviour = new IconBehaviour { Type = type };
        pill.Icon.Components.Add(behaviour);
        return (pill, behaviour);
    }

    private static Ui<T> Wrap<T>(CounterPill pill, T panel, string? identity) where T : UIResourcePanel
    {
        var node = new Ui<T>(panel) { Name = typeof(T).Name, Size = pill.Size };
        if (identity is not null) node.Components.Add(new Identity { Group = identity, Id = "Root" });
        return node.With(panel).Add(pill.At(0.5f, 0.5f));
    }

    private static void Hint(UiNode panel, Action explain) =>
        panel.Add(Pressable(panel.Size.X, panel.Size.Y).Clicked(explain).At(0.5f, 0.5f));
}
