using System.Globalization;
using Amberlyn.Data;
using Amberlyn.Level;
using Amberlyn.Level.Customers;
using Amberlyn.Level.Ui;
using Amberlyn.Startup;
using Saves = Amberlyn.Data.Saves;

namespace Amberlyn.Tests.Level;

/// <summary>One game in which any tier can be played after any other, with any upgrades, without painting and without saving.</summary>
internal sealed class ManyPlays : IDisposable
{
    /// <summary>Seconds per frame. Such long frames are enough for a simulation, and make it five times as fast.</summary>
    private const float Frame = 1 / 12f;

    private static readonly string[] LearnedFromMistakes = ["Game_SteamerBroken", "Game_DropItem", "Game_LoseCondition_ProductDropped", "Game_LoseCondition_ProductBroken"];

    private readonly TestWorld _world = new();
    private string _lessonsOf = "";

    public ManyPlays()
    {
        // Nobody sees the game, so a tiny window is enough.
        World.Screen.Resize(96, 54);
        Boot.Start("Game-City_1-2");
        _world.RunUntil(static () => Boot.IsShown);
    }

    public IEnumerable<string> Errors => _world.Errors;

    private static GameSystem Level => Locator.Resolve<GameSystem>()!;

    private static Saves.PlayerSavesData Saved => Locator.Resolve<IPlayerSaves>()!.Data;

    /// <summary>Reads a line for each play, and writes a line with its result. tools/balance/simulate.py writes and reads these lines.</summary>
    public static void Serve(TextReader plays, TextWriter results)
    {
        using var game = new ManyPlays();
        while (plays.ReadLine()?.Split(' ') is [var city, var segment, var level, var tier, var seed, var pace, .. var owned])
        {
            game.Begin(new PlayerPlace(city, Number(segment), Number(level), Number(tier)),
                owned.Select(static item => item.Split(':')).ToDictionary(static item => item[0], static item => Number(item[1])), Number(seed));
            var start = World.Clock.RealTime;
            var player = game.Play(double.Parse(pace, CultureInfo.InvariantCulture));
            results.WriteLine(FormattableString.Invariant($"{Level.GameState} {Level.CurrentLevelLoseCondition?.ToString() ?? "-"} {Level.GetTargetReached(Level.LevelParametersData.Target)} ") +
                FormattableString.Invariant($"{Level.GameCoins:0} {Level.Stars} {Level.CharactersOrderSuccess} {Level.CharacterOrderUsed} {Level.CharactersOrderFailed} ") +
                FormattableString.Invariant($"{World.Clock.RealTime - start:0.0} {player.Idle:0.0}"));
            results.Flush();
            // Otherwise, the message that ends a lost level would arrive in the next play.
            game.WaitForLoseWindow();
        }
    }

    /// <summary>Starts a level with new saves, which contain only these upgrade levels.</summary>
    public void Begin(PlayerPlace place, IReadOnlyDictionary<string, int> owned, int seed)
    {
        Saved.Common = new();
        Saved.City[place.City] = new()
        {
            Segments = { [place.Segment] = new() { Unlocked = [.. owned.Select(static item => new Saves.UnlockData { ItemId = item.Key, Level = item.Value })] } },
        };
        Enter(place);
        World.Chance.Restart(seed);
    }

    /// <summary>Starts a level with the present save. Lessons of other levels count as completed.</summary>
    public void Enter(PlayerPlace place)
    {
        var (instance, data) = (Locator.Resolve<IGameInstance>()!, Locator.Resolve<IDataService>()!);
        instance.Current = place;
        if (_lessonsOf != place.City) _world.RunUntil(data.LoadCityConfig(_lessonsOf = place.City));
        var number = data.Segments[place.City].Take(place.Segment).Sum(static shop => shop.Levels.Count) + place.Level + 1;
        Saved.Common.Tutorial.CompletedTutorials =
            [.. LearnedFromMistakes, .. data.TutorialData.GameStates.Where(lesson => (lesson.LevelData.LevelNumber, lesson.LevelData.TierIndex) != (number, place.Tier)).Select(static lesson => lesson.Id)];
        Open();
    }

    /// <summary>Starts the level with a name such as "Game-City_1-77-2".</summary>
    public void Begin(string level)
    {
        _world.RunUntil(Boot.ComeTo(level));
        _lessonsOf = Locator.Resolve<IGameInstance>()!.CurrentCity;
        Open();
        World.Chance.Restart(1);
    }

    /// <summary>Plays to the end of the level. If it is lost, its coins are only paid in <see cref="WaitForLoseWindow"/>.</summary>
    public TapPlayer Play(double pace)
    {
        var player = new TapPlayer(_world, pace);
        player.Play(frame: Frame);
        return player;
    }

    /// <summary>Waits until the window of a lost level has opened, which pays half of the coins.</summary>
    public void WaitForLoseWindow()
    {
        // If the level is not lost, no window opens: it is won, or the player has stopped before its end.
        if (Level.GameState != GameState.Lose) return;
        _world.RunUntil(static () => Scenes.FindAll<FormGameOverLose>().Any(static window => window.IsOpen), static () => Frame);
    }

    public void Dispose() => _world.Dispose();

    private void Open()
    {
        _world.Lines.Clear();
        var loading = KernelApplication.LoadScene("Game");
        _world.RunUntil(() => loading.IsCompleted && Locator.Resolve<CharactersSystem>() is { IsStarted: true });
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
