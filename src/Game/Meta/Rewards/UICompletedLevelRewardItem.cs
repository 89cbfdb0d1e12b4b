namespace Amberlyn.Meta.Rewards;

/// <summary>Card with the picture and amount of a reward.</summary>
public sealed class UICompletedLevelRewardItem : View
{
    public IconBehaviour Icon { get; } = RewardIcon(130);

    public Label CountText { get; } = Text("", Styles.Number, room: 200);

    public void SetIcon(RewardTypes type, string subType) => Icon.LoadIcon(type, subType, isBigIcon: true);

    public void SetCount(int count) => CountText.Text = $"+{Label.Grouped(count)}";

    public void RebuildLayout() => Layout.Rebuild((UiNode)Node);

    public static UICompletedLevelRewardItem Create()
    {
        var item = new UICompletedLevelRewardItem();
        return Card(216, 216, Styles.CardChosen, Column(2, item.Icon, item.CountText).At(0.5f, 0.5f)).As(item);
    }
}
