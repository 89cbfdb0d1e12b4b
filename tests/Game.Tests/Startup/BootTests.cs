using Amberlyn.Data;
using Amberlyn.Data.Backend;
using Amberlyn.Data.Saves;
using Amberlyn.Meta.Confirmation;
using Amberlyn.Startup;
using Amberlyn.Texts;

namespace Amberlyn.Tests.Startup;

public sealed class BootTests : IDisposable
{
    private readonly string _data = TestWorld.MakeFolder();

    [Fact]
    public void TheFirstStartAsksForConsentAndLeadsIntoTheFirstLevelLaterOnesToTheMap()
    {
        using (var first = Start(data: _data))
        {
            first.Run(1);
            Assert.Equal(["Loading"], Scenes.All.Select(scene => scene.Name));
            first.Tap("Accept");
            first.RunUntil(() => IsPlayed("Game"));
            Assert.Equal(ContextId.Game, Locator.Resolve<IGameInstance>()!.CurrentContext);
            Locator.Resolve<IPlayerSaves>()!.GetOrAddSegmentData("City_1", 0).Levels[0] = new LevelData { CompletedTierIndex = 0 };
            Locator.Resolve<IPlayerSaves>()!.SaveCurrentCity();
            Assert.Empty(first.Errors);
        }
        using var second = Start(data: _data);
        second.RunUntil(() => IsPlayed("Map-City_1"));
        Assert.Empty(second.Errors);
    }

    [Fact]
    public void ADamagedSaveIsToldInTheFirstScene()
    {
        using (Play(data: _data)) { }
        File.WriteAllText(Path.Combine(_data, "Saves", "Common.sav"), "?");
        using var second = Start(data: _data);
        second.RunUntil(() => Shows(ScriptLocalization.SAVES.LAST_CHANGE_LOST));
        second.Run(1);
        second.Tap("OK");
        second.RunUntil(() => !Shows(ScriptLocalization.SAVES.LAST_CHANGE_LOST));
    }

    [Fact]
    public void WhoLeavesWhileTheGameLoadsOrFailsToKeepsAllProgress()
    {
        const int gems = 797;
        using (Play(data: _data))
        {
            Locator.Resolve<IPlayerSaves>()!.Data.Common.Gems = gems;
            Locator.Resolve<IPlayerSaves>()!.SaveCommon();
        }
        for (var frames = 1; frames < 16; frames++)
        {
            using var world = Start(data: _data);
            for (var i = 0; i < frames; i++) world.Step();
        }
        using (var content = new CopiedContent("Art/People", "Figures", "Fonts"))
        {
            content.Change("Assets/Bundles/Data/Lives.json", "{", "?");
            using var broken = new TestWorld(_data, contentFolder: content.Folder);
            Boot.Start();
            broken.RunUntil(() => Shows("Try again"));
            broken.Tap("Try again");
            broken.RunUntil(() => Shows("Try again"));
        }
        using var next = Play(data: _data);
        Assert.Equal(gems, Locator.Resolve<IPlayerSaves>()!.Data.Common.Gems);
    }

    [Fact]
    public void NothingThatAPlayerDoesMeanwhileKeepsTheGameFromStarting()
    {
        for (var seed = 0; seed < 20; seed++)
        {
            using var world = Start(seed, seed % 2 == 0 ? null : _data);
            var chance = new Chance(seed);
            world.RunUntil(() => IsPlayed("Game"), () => Meddle(chance));
            Assert.Empty(world.Errors);
        }
    }

    [Fact]
    public void ScenesAndWindowsThatInterruptEachOtherLeaveTheLastScenePlayable()
    {
        for (var seed = 0; seed < 10; seed++)
        {
            using var world = Play(seed);
            var chance = new Chance(seed);
            var windows = new[] { FormDialogConfirmation.Create()!, FormDialogConfirmation.Create()! };
            for (var frame = 0; frame < 300; frame++)
            {
                if (chance.Range(0, 8) == 0) chance.Pick(windows).Open("Really?");
                if (chance.Range(0, 8) == 0) chance.Pick(windows).Close(force: chance.Range(0, 2) == 0);
                if (chance.Range(0, 30) == 0) ScreenFader.GoTo("Map-City_1");
                world.Step(Meddle(chance));
            }
            ScreenFader.GoTo("Lobby");
            foreach (var window in windows) window.Close();
            world.Run(1);
            world.RunUntil(() => IsPlayed("Lobby") && !Scenes.All[0].GetAll<ScreenFader>().Any());
            Assert.DoesNotContain(UIManager.GetContainer()!.Children, child => child.Active);
            Assert.Empty(world.Errors);
        }
    }

    [Fact]
    public void FiftyChangesOfSceneLeaveNothingBehind()
    {
        using var world = Play();
        var counts = new List<(int, int, int, int)>();
        for (var i = 0; i < 50; i++)
        {
            var next = i % 2 == 0 ? "Map-City_1" : "Game";
            ScreenFader.GoTo(next, i);
            world.RunUntil(() => IsPlayed(next));
            world.Run(1);
            counts.Add((Scenes.All.Sum(Count), MessageRouter.Count, Tweens.Count, Wait.Count));
        }
        // Seen from the map: who is in the shop is a matter of chance.
        Assert.Equal(counts[2], counts[48]);
        Assert.Empty(world.Errors);

        static int Count(Node node) => 1 + node.Children.Sum(Count);
    }

    [Fact]
    public void WhoHasMutedTheGameFindsItMutedInTheNextLevel()
    {
        using var world = Play();
        world.Tap(OpenPause("sound"));
        ScreenFader.GoTo("Map-City_1");
        world.RunUntil(() => IsPlayed("Map-City_1"));
        ScreenFader.GoTo("Game");
        world.RunUntil(() => IsPlayed("Game"));
        Assert.True(World.Sound.EffectsMuted);
        Assert.False(OpenPause("sound").Get<Toggle>()!.Value);

        Node OpenPause(string setting)
        {
            world.Run(0.5);
            World.Input.Feed(new InputEvent(InputKind.Back));
            world.Run(0.5);
            return Scenes.Active.GetAll<Toggle>().First(toggle => toggle.Node.Parent!.GetAll<Picture>().Any(picture => picture.Key?.Contains(setting) == true)).Node;
        }
    }

    [Fact]
    public void AStepThatFailsIsShownAndCanBeTriedAgain()
    {
        using var world = Start();
        var store = new BrokenStore();
        ResourcesUtility.Store = store;
        world.Run(0.5);
        NexoC.AcceptPolicyAsync();
        world.RunUntil(() => Shows("Levels.json:3 is broken"));
        store.Problem = null;
        world.Tap("Try again");
        world.RunUntil(() => IsPlayed("Game"));
    }

    [Fact]
    public void ALoadingSceneThatIsBrokenItselfStillSaysWhy()
    {
        using var content = new CopiedContent();
        using var world = new TestWorld(contentFolder: content.Folder);
        Boot.Start();
        world.RunUntil(() => Scenes.All.SelectMany(scene => scene.GetAll<Label>()).Any(label => label.Text.Contains("Figures/Intro.json")));
    }

    [Fact]
    public void ASecondGameWaitsUntilTheFirstHasEndedAndGoesOnFromThere()
    {
        using var other = new DataFolder(_data);
        Assert.True(other.Claim());
        using var world = Start(data: _data);
        world.RunUntil(() => Shows(ScriptLocalization.SAVES.IN_USE));
        Assert.False(World.Files.Write("Saves/Common.sav", "late"u8));
        var settings = new Settings(other);
        settings.SetInt(NexoC.PRIVACY_STATE_PREFS_KEY, (int)PolicyStateType.Accepted);
        settings.Save();
        other.Dispose();
        world.Tap("Try again");
        world.RunUntil(() => IsPlayed("Game"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALostConnectionIsToldAndTriedAgain(bool hasNetwork)
    {
        using var world = Start();
        var store = new BrokenStore { Problem = null, Missing = 5, IsOnline = false, IsReachable = hasNetwork };
        ResourcesUtility.Store = store;
        world.Run(0.5);
        NexoC.AcceptPolicyAsync();
        world.RunUntil(() => Shows("No internet connection"));
        world.Tap("OK");
        world.RunUntil(() => Shows("No internet connection"));
        (store.IsOnline, store.IsReachable) = (true, true);
        // When the cable is plugged in again, nobody needs to say so.
        if (hasNetwork) world.Tap("OK");
        world.RunUntil(() => IsPlayed("Game"));
        Assert.Equal(["Map1"], store.Fetched);
    }

    [Fact]
    public void ASceneThatCannotStartLeadsBackToTheLoadingScene()
    {
        using var world = Play();
        ScreenFader.GoTo("Nowhere");
        world.RunUntil(() => Shows("There is no scene 'Nowhere'"));
        world.Tap("Try again");
        world.RunUntil(() => IsPlayed("Game"));
    }

    public void Dispose() => Directory.Delete(_data, recursive: true);

    private static TestWorld Start(int seed = 1, string? data = null)
    {
        var world = new TestWorld(data, seed);
        Boot.Start();
        return world;
    }

    /// <summary>Starts the game, agrees, and is in the first level.</summary>
    private static TestWorld Play(int seed = 1, string? data = null)
    {
        var world = Start(seed, data);
        world.Run(0.5);
        NexoC.AcceptPolicyAsync();
        world.RunUntil(() => IsPlayed("Game"));
        return world;
    }

    /// <summary>What an impatient player does in a frame, and how long it takes.</summary>
    private static float Meddle(Chance chance)
    {
        var place = new Vector2(chance.Range(0, World.Screen.Window.X), chance.Range(0, World.Screen.Window.Y));
        if (chance.Range(0, 3) == 0) World.Input.Feed(new InputEvent(InputKind.Down, place));
        if (chance.Range(0, 3) == 0) World.Input.Feed(new InputEvent(InputKind.Up, place));
        if (chance.Range(0, 9) == 0) World.Input.Feed(new InputEvent(InputKind.Back));
        if (chance.Range(0, 50) == 0) World.Screen.Resize(chance.Range(800, 2600), chance.Range(600, 1400));
        return chance.Range(0, 0.12f);
    }

    private static bool IsPlayed(string scene) =>
        LocalSceneContext.IsPlayed && Scenes.Find(scene) is not null && Scenes.All.Count == 2;

    private static bool Shows(string text) => Scenes.All.SelectMany(scene => scene.GetAll<Label>()).Any(label => label.Text == text);

    private sealed class BrokenStore : IContentStore
    {
        public string? Problem { get; set; } = "Levels.json:3 is broken";

        public int Missing { get; init; }

        public bool IsOnline { get; set; } = true;

        public bool IsReachable { get; set; }

        public List<string> Fetched { get; } = [];

        public Task Open() => Problem is null ? Task.CompletedTask : throw new InvalidDataException(Problem);

        public Task<long> GetBundleSize(string label) => Task.FromResult(label == "Map1" && !Fetched.Contains(label) ? Missing : 0L);

        public Task DownloadBundle(string label)
        {
            if (!IsOnline) return Task.FromException(new HttpRequestException());
            Fetched.Add(label);
            return Task.CompletedTask;
        }

        public void RemoveBundle(string label) { }
    }
}
