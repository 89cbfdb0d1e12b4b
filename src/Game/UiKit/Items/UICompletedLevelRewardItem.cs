namespace Amberlyn.UiKit;

/// <summary>One reward of a finished level.</summary>
public sealed class UICompletedLevelRewardItem : Component
{
    public required IconBehaviour Icon { get; init; }

    public required Label CountText { get; init; }

    public void SetIcon(RewardTypes type, string subType) => Icon.LoadIcon(type, subType, isBigIcon: true);

    public void SetCount(int count) => CountText.Text = $"+{count}";

    public void RebuildLayout() => Layout.Rebuild((UiNode)Node);

    public static UiNode Create()
    {
        var (image, count) = (Icon("Gems", 130), Text("", Styles.Number, room: 200));
        var icon = new IconBehaviour { InitOnStart = false };
        return Card(216, 216, Styles.CardChosen, Column(2, image.With(icon), count).At(0.5f, 0.5f))
            .With(new UICompletedLevelRewardItem { Icon = icon, CountText = count });
    }
}
