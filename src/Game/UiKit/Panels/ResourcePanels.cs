namespace Amberlyn.UiKit;

/// <summary>
/// Creates the counters of head-up displays. Rewards fly to the counter created with isTarget; each resource may have only one such counter.
/// </summary>
public static class ResourcePanels
{
    public static UICoinsPanel Coins(float width = 240, bool isTarget = false)
    {
        var panel = new UICoinsPanel(width);
        return Assemble(panel, isTarget, Explain(panel, panel.HintButtonClickedExecute));
    }

    public static UIGemsPanel Gems(float width = 200, bool isTarget = false) => Assemble(new UIGemsPanel(width), isTarget);

    public static UIFabricsPanel Fabrics(float width = 190, bool isTarget = false) => Assemble(new UIFabricsPanel(width), isTarget);

    public static UIPassesPanel Passes(float width = 160)
    {
        var panel = new UIPassesPanel(width);
        panel.Pill.With(new Identity("UI_PassesPanel", "PassesCountPanel"));
        panel.Pill.Icon.With(new Identity("UI_PassesPanel", "PassImage"));
        panel.Pill.Add(panel.PassRecieveFx);
        panel.PassRecieveFx.PlaceFirst();
        return Assemble(panel, isTarget: false, Explain(panel, panel.HintButtonClickedExecute));
    }

    /// <summary>Creates the counter of lives, with the time until the next one.</summary>
    public static UILivesPanel Lives(float width = 190)
    {
        var panel = new UILivesPanel(width);
        panel.Pill.Icon.Add(panel.ExtraCountText);
        panel.Pill.With(new Identity("UI_LivesPanel", "LivesCountPanel"));
        return Assemble(panel, isTarget: false);
    }

    /// <summary>Places counters in the upper right corner of the screen. They slide in when their window opens.</summary>
    internal static UiNode Corner(UIGemsPanel gems, UICoinsPanel? coins = null) =>
        Forms.SlideIn(120, coins?.Place(1376, 28, 240, 58, Pin.TopRight), gems.Place(1680, 28, 200, 58, Pin.TopRight));

    private static T Assemble<T>(T panel, bool isTarget, Node? more = null) where T : UIResourcePanel
    {
        var node = Group(panel.Pill.Size.X, panel.Pill.Size.Y, panel.Pill.At(0.5f, 0.5f), more).Named(typeof(T).Name);
        if (isTarget) node.With(new Identity($"UI_{panel.Icon!.Type}Panel", "Root"));
        return node.As(panel);
    }

    private static UiNode Explain(UIResourcePanel panel, Action explain) =>
        Pressable(panel.Pill.Size.X, panel.Pill.Size.Y).Clicked(explain).At(0.5f, 0.5f);
}
