using Amberlyn.Data.Progress;

namespace Amberlyn.Tests.Progress;

public sealed class AchievementTests : IDisposable
{
    private readonly LoadedGame _game = new();
    private readonly List<string> _heard = [];

    public AchievementTests()
    {
        MessageRouter.Subscribe<AchievementUnlockedMessage>(message => _heard.Add(message.ID));
        MessageRouter.Subscribe<AchievementPickedMessage>(message => _heard.Add("taken " + message.ID));
        Achievements.InitializeData();
    }

    private static IAchievementsDataProvider Achievements => Locator.Resolve<IAchievementsDataProvider>()!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void GradesAreReachedOnceAndNeverLost(bool mayBeDropped)
    {
        var (key, data) = Achievements.Achievements.First(achievement => achievement.Value.MayBeDropped == mayBeDropped);
        var conditions = data.Grades.Select(grade => grade.Condition).ToArray();
        Achievements.SetCurrentProgress(key, conditions[1]);
        Achievements.SetCurrentProgress(key, 0);
        Assert.Equal(mayBeDropped ? 0 : conditions[1], Achievements.GetCurrentProgress(key));
        Achievements.SetCurrentProgress(key, conditions[1] + 1);
        Assert.Equal([$"{key}_1", $"{key}_2"], _heard);
        Assert.Equal((2, conditions[2]), (Achievements.GetCurrentGrade(key), Achievements.GetNextCondition(key)));
        Assert.Equal([(key, 0), (key, 1)], Achievements.GetNeededNotifications());

        Achievements.RewardTaken(key, 0);
        Assert.Equal($"taken {key}_1", _heard[^1]);
        Assert.Equal((1, 1), (Achievements.GetCurrentRewardLevel(key), Achievements.GetNeededNotifications().Count));
    }

    [Fact]
    public void NewAchievementsAreAddedToTheSave()
    {
        var key = Achievements.Achievements.Keys.Last();
        _game.Saves.Data.Common.AchievementsProgressionData!.AchievementsProgress.Remove(key);
        Achievements.InitializeData();
        Achievements.ChargeAchievements();
        Assert.Equal(Achievements.GetNextCondition(key) - 1, Achievements.GetCurrentProgress(key));
        Assert.Empty(_heard);
    }
}
