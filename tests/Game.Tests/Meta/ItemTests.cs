using Amberlyn.Level.Ui;
using Amberlyn.Meta.Achievements;
using Amberlyn.Meta.Bank;

namespace Amberlyn.Tests.Meta;

public sealed class ItemTests : IDisposable
{
    private readonly SavedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(100, false, 1, 0, 0.09f, "1/100", 0, "empty")]
    [InlineData(100, false, 0, 1, 0f, "0/100", 1, "bronze")]
    [InlineData(10, false, 7, 3, 0.7f, "7/10", 3, "gold")]
    [InlineData(10, true, 10, 1, null, "", 1, "bronze")]
    public void AnAchievementShowsItsProgressOrItsReward(
        int condition, bool hasReward, int current, int grade, float? share, string text, int stars, string edge)
    {
        var row = UIAchievementsItem.Create().At(0.5f, 0.5f);
        TestWorld.Show(row.Node);
        row.Initialize("DESIGNER", condition, hasReward, current, grade);
        Assert.Equal((hasReward, !hasReward), (row.RewardButton.Node.Active, row.ProgressSlider.Node.Active));
        if (share is { } value) Assert.Equal((value, text), (row.ProgressSlider.Value, row.ProgressText.Text));
        Assert.Equal(stars, row.Stars.Count(star => star.Active));
        Assert.EndsWith(edge, row.Patch.Key);
        var pressed = new List<string>();
        row.RewardButtonPressed += pressed.Add;
        if (!hasReward) return;
        _game.World.Step();
        _game.World.Tap(row.RewardButton.Node);
        Assert.Equal(["DESIGNER"], pressed);
    }

    [Fact]
    public void DailyGiftsShowOnlyTheRewardsTheyContain()
    {
        var day = UIDailyRewardItem.Create().At(0.5f, 0.5f);
        TestWorld.Show(day.Node);
        day.InitRewards(0, 150, 0, 1, 0);
        var gifts = new[] { day.Gems, day.Coins, day.Macarons, day.Irons, day.ExtraCoins };
        Assert.Equal([false, true, false, true, false], gifts.Select(gift => gift.Group.Active));
        Assert.Equal(["0", "150", "0", "1", "0"], gifts.Select(gift => gift.CountText.Text));
        day.SetVisibleGlow(true);
        _game.World.Run(0.4);
        Assert.True(day.Glow.Node.Scale.X > 1);
        day.SetVisibleGlow(false);
        _game.World.Run(0.4);
        Assert.Equal((false, Vector2.One), (day.Glow.Node.Active, day.Glow.Node.Scale));
    }

    [Fact]
    public void CheckMarksAppearAfterTheirDelayUnlessCancelled()
    {
        var mark = UICheckmark.Create(80).At(0.5f, 0.5f);
        TestWorld.Show(mark.Node);
        mark.SetActiveCheckmark(true, 0.5f);
        _game.World.Run(0.4);
        Assert.False(mark.CashedSkeleton.Enabled);
        _game.World.Run(0.2);
        Assert.True(mark.CashedSkeleton.Enabled);
        mark.SetActiveCheckmark(true, 0.5f);
        mark.SetActiveCheckmark(false, 0);
        _game.World.Run(1);
        Assert.False(mark.CashedSkeleton.Enabled);
    }
}
