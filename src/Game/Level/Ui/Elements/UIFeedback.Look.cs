using Amberlyn.Level.Boosters;

namespace Amberlyn.Level.Ui;

/// <content>Creates the coins, stars and texts that pop up.</content>
public sealed partial class UIFeedback
{
    private const string Count = UIElementsBehaviour.Folder + "FeedbackCount", Coin = UIElementsBehaviour.Folder + "FeedbackCoin",
        Star = UIElementsBehaviour.Folder + "FeedbackStar", Combo = UIElementsBehaviour.Folder + "FeedbackCombo";

    [Template(UIElementsBehaviour.Folder + nameof(UIFeedback))]
    private static UiNode Create() => new UiNode().With(new UIFeedback());

    [Template(Count)]
    internal static Node CreateCount() => Text("", Styles.Counter with { Size = 58 }).With(new UIBoostersCoinViewSetting());

    [Template(Coin)]
    internal static Node CreateCoin() => Icon("CoinsCity_1", 56).With(new IconBehaviour());

    [Template(Star)]
    internal static Node CreateStar() => Icon("Stars", 33);

    [Template(Combo)]
    internal static Node CreateCombo() => Text("", Styles.Outlined(50, Styles.Ruby));
}
