using Amberlyn.Lobby;
using Amberlyn.Meta.Achievements;
using Amberlyn.Meta.Bank;
using Amberlyn.Meta.Rewards;
using Amberlyn.PhotoSession;

namespace Amberlyn.Meta;

/// <summary>Shows counters and list items with sample data, to check how they look.</summary>
public static class GalleryItems
{
    [Template(UIManager.Folder + nameof(GalleryItems))]
    public static UiNode Create() => new UiNode("GalleryItems").With(new Form()).Add(
        Image("Art/Ui/card", 0, 0, Gallery.Backdrop).Stretch(),
        Counters().At(0.5f, 0, 0, 24),
        Column(16, Achievement(1, 10, true), Achievement(0, 3, false), Achievement(3, 1, false)).At(0, 0, 24, 130),
        Day(true).At(1, 0, -380, 160), Day(false).At(1, 0, -24, 160),
        Small().At(0, 1, 24, -24)).Stretch();

    private static Ui<Stack> Counters()
    {
        var (lives, endless) = (ResourcePanels.Lives(), ResourcePanels.Lives(230));
        var (coins, passes) = (ResourcePanels.Coins(), ResourcePanels.Passes());
        (lives.Lives, lives.Timer, coins.Coins, passes.Passes) = (3, 754, 12480, 9);
        (endless.IsInfinite, endless.InfiniteTimer) = (true, 7384);
        return Row(70, lives, endless, passes, coins, ResourcePanels.Gems(), ResourcePanels.Fabrics());
    }

    private static UIAchievementsItem Achievement(int grade, int current, bool hasReward)
    {
        var row = UIAchievementsItem.Create();
        row.Initialize("DESIGNER", 10, hasReward, current, grade);
        return row;
    }

    private static UIDailyRewardItem Day(bool isReady)
    {
        var day = UIDailyRewardItem.Create();
        day.InitRewards(5, 150, isReady ? 0 : 1, 0, 0);
        day.SetDayNumberText(isReady ? "3" : "4");
        day.SetVisibleGlow(isReady);
        day.SetButtonInteractable(isReady);
        if (isReady) day.SetActiveBG();
        else day.SetButtonText("13:24:08");
        return day;
    }

    private static Ui<Stack> Small()
    {
        var (reward, category, garment, recipe, tag) = (UICompletedLevelRewardItem.Create(),
            UIWardrobeCategoryItem.Create(GarmentType.Dress), WardrobeSelectorItem.Create(),
            UIRecipePhotosessionView.Create(), UITagScore.Create());
        var (cloth, level, prize, skin) = (UIEstimateClothItem.Create(), UIUnlockLevel.Create(), PhotosessionRewardItem.Create(RewardTypes.Gems),
            UISkinItem.Create("Art/Level/shoes-ruby"));
        reward.SetIcon(RewardTypes.Booster, Consts.Boosters.ExtraCoins);
        reward.SetCount(2);
        category.SetFabricsCount(20);
        category.SetGarment("dress_1_3");
        garment.Init("dress_1_2", isSelected: true);
        recipe.SetIcon("dress_1_1");
        recipe.SetScores(120);
        tag.Init("Romantic", Styles.Signal);
        tag.Animate(12);
        cloth.SetBeautyScores("120");
        cloth.SetBackground(isWin: true);
        level.Value = 14;
        prize.Init("10");
        return Row(24, reward, garment, category, recipe, skin, Column(14, tag, cloth, level, prize));
    }
}
