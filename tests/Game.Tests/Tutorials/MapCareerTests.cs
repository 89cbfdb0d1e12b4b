using Amberlyn.Data;
using Amberlyn.Data.Progress;
using Amberlyn.Tests.Level;

namespace Amberlyn.Tests.Tutorials;

/// <summary>
/// Plays through the lessons of the map, one after the other, as players with different habits. No player may get stuck, and
/// <see cref="Amberlyn.Tutorials.LessonGuard"/> must not end a lesson.
/// </summary>
public sealed class MapCareerTests : IDisposable
{
    private static readonly (int Width, int Height)[] Windows = [(800, 600), (1920, 1080), (2560, 1080)];

    private readonly Pupil _pupil = new();
    private readonly HashSet<string> _moments = [];

    private static ICommonDataProvider Wallet => Locator.Resolve<ICommonDataProvider>()!;

    private static IEntitiesDataProvider Shop => Locator.Resolve<IEntitiesDataProvider>()!;

    public void Dispose() => _pupil.Dispose();

    /// <summary>
    /// This player has no money and no lives, takes each daily reward before a lesson can explain it, and wins second tiers only when passes are
    /// missing.
    /// </summary>
    [Fact]
    public void MapLessonsWorkWithoutMoneyAndLives()
    {
        LiveUntil("Map_Daily_Tasks", isThorough: false, static () =>
        {
            Wallet.CoinsSpend(Pupil.City, Wallet.Coins, "", "");
            Wallet.GemsSpend(Wallet.Gems, "", "");
            Wallet.Lives = 0;
            if (Locator.Resolve<IDailyRewardsDataProvider>() is { DailyRewardAvailable: true } gifts) gifts.GiveDailyReward();
        });
        Assert.Contains("Map_LostEnergy", Pupil.Learned);
        Assert.Contains("Map_OpenShop_2", Pupil.Learned);
    }

    /// <summary>
    /// This player wins all tiers of a level before the next one, and gets each upgrade as soon as it is on sale; half of them are still
    /// being delivered.
    /// </summary>
    [Fact]
    public void MapLessonsWorkWithAllTiersAndUpgrades()
    {
        var visit = 0;
        LiveUntil("Map_Gems", isThorough: true, () =>
        {
            visit++;
            foreach (var id in Shop.GetUpgradableEntities(Pupil.City).Keys)
            {
                var level = Shop.GetEntityUpgradeLevel(Pupil.City, id) + 1;
                if (Shop.GetEntityDeliveryInfo(Pupil.City, id) is not null) continue;
                if (visit % 2 == 0 || Shop.GetEntityUpgradeData(Pupil.City, id, level)!.DeliveryTime.IsEmpty) Shop.SetEntityUpgradeLevel(Pupil.City, id, level);
                else Shop.StartEntityDelivery(Pupil.City, id, level);
            }
        });
    }

    [Fact]
    public void MapLessonsWorkWithRandomPresses()
    {
        var (chance, presses) = (new Chance(1), 0);
        _pupil.Habit = moment =>
        {
            if (presses > 20 || chance.Range(0, 3) > 0) return false;
            presses++;
            var buttons = Scenes.All.SelectMany(static scene => scene.GetAll<Button>()).Select(static button => button.Node.WorldBox.Centre).Where(World.Screen.WorldBox.Contains).ToList();
            if (chance.Range(0, 3) == 0) World.Input.Feed(new InputEvent(InputKind.Back));
            else _pupil.World.Tap(buttons.Count > 0 && chance.Range(0, 2) == 0 ? chance.Pick(buttons) : new Vector2(chance.Range(-9.5f, 9.5f), chance.Range(-5.3f, 5.3f)));
            _pupil.Run(chance.Range(0, 0.4f));
            return true;
        };
        LiveUntil("Map_Gems", isThorough: false, () => presses = 0);
    }

    [Fact]
    public void MapLessonsWorkAfterQuittingInEachStep()
    {
        _pupil.Habit = moment =>
        {
            if (!IsNewLesson(moment)) return false;
            _pupil.Restart();
            return true;
        };
        LiveUntil("Map_Gems", isThorough: false);
    }

    [Fact]
    public void LeavingAMapLessonUndoesItsChanges()
    {
        var most = 0;
        _pupil.Habit = moment =>
        {
            if (!IsNewLesson(moment)) return false;
            _pupil.GoTo(_moments.Count % 2 == 0 ? "Game" : "Lobby");
            _pupil.GoTo("GlobalMap");
            Assert.Equal((false, 0, false), (Shop.IsFreeDelivery, Locator.Resolve<IGameInstance>()!.SmartPause, ScreenBlocker.IsUp || TutorialBehaviour.IsOpen));
            Assert.NotEqual(0, Locator.Resolve<IBoostersProvider>()!.GetBoosterPrice(Consts.Boosters.ExtraCoins));
            if (_moments.Count < 5) most = MessageRouter.Count;
            Assert.Equal(most, MessageRouter.Count);
            _pupil.GoTo("Map-City_1");
            return true;
        };
        LiveUntil("Map_FindPasses", isThorough: false);
    }

    /// <summary>Resizes the game's window to different shapes in each step of a lesson, while the bubble is open.</summary>
    [Fact]
    public void TargetsOfMapLessonsStayVisible()
    {
        _pupil.Habit = moment =>
        {
            if (!IsNewLesson(moment)) return false;
            foreach (var (width, height) in Windows)
            {
                World.Screen.Resize(width, height);
                _pupil.Run(0.7);
                if (TutorialBehaviour.Now is { } shown) CheckPlaces(shown, $"{moment}, {width} x {height}");
            }
            return false;
        };
        LiveUntil("Map_Gems", isThorough: false, static () => Wallet.Lives = 3);
        Assert.Contains("Map_LostEnergy", Pupil.Learned);
    }

    private static void CheckPlaces(ITutorialOverlay shown, string moment)
    {
        var (bubble, screen) = (TapPlayer.Lesson.Find("bubble")!.WorldBox, World.Screen.WorldBox);
        Assert.True(screen.Intersect(bubble) == bubble, $"The bubble leaves the screen: {moment}");
        if (shown.Target is not { } target) return;
        Assert.True(screen.Contains(target.WorldRect.Centre), $"{target} lies off the screen: {moment}");
        Assert.False(bubble.Intersect(target.WorldRect).Size is { X: > 0, Y: > 0 }, $"The bubble covers {target}: {moment}");
        if (TapPlayer.Lesson.Children.FirstOrDefault(static part => part is { Active: true, Name: "frame" }) is { } frame)
            Assert.True(Vector2.Distance(frame.WorldBox.Centre, target.WorldRect.Centre) < 0.1f, $"{target} lies outside of its frame: {moment}");
    }

    /// <summary>Returns true if a lesson is in a state that this test has not seen before.</summary>
    private bool IsNewLesson(string moment) => moment.Contains("Map_") && _moments.Add(moment);

    private void LiveUntil(string lesson, bool isThorough, Action? before = null)
    {
        _pupil.Win((0, 0, 0));
        for (var levels = 0; !Pupil.Learned.Contains(lesson); levels++)
        {
            Assert.InRange(levels, 0, 100);
            before?.Invoke();
            _pupil.PlayNext(isThorough);
        }
    }
}
