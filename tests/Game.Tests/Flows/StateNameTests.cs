/*
 * Drives the state machine of each game scene through its message types and records which state
 * each one leads to. For each state that handles messages, the test enters it by its path of
 * names, publishes one message made by reflection and compares the current state before and after.
 * Exceptions go to the log instead of ending the run; the test then searches the log for states
 * that were not found, and finally compares the recorded ways with the section of the scene in
 * "Ways.md".
 */
using System.Reflection;
using Amberlyn.Startup;

namespace Amberlyn.Tests.Flows;

/// <summary>
/// Checks that every message leads to an existing state: the code names states by texts, which the compiler does not check. Also compares the ways
/// between the states with those in "Ways.md", so that no way changes by mistake.
/// </summary>
public sealed class StateNameTests
{
    private static readonly MethodInfo Publish = typeof(MessageRouter).GetMethod(nameof(MessageRouter.Publish))!;

    public static TheoryData<string> GameScenes() => [.. TemplateNames.In(Scenes.Folder).Except(["Loading", KernelApplication.SceneName])];

    [Theory]
    [MemberData(nameof(GameScenes))]
    public void EveryMessageLeadsToAnExistingState(string scene)
    {
        var missing = new SortedSet<string>();
        var ways = new SortedSet<(string From, string To, string Message)>();
        using var game = new PlayedGame(scene);
        game.Expect("");
        var machine = Machine();
        // The array is taken before the loop because `machine` may be replaced inside it. Each way
        // is a list of names, not a state object, so it also fits the machine of a reopened scene.
        foreach (var (way, message) in Below(machine).SelectMany(state => state.MessageTypes.Select(type => (WayTo(state), type))).ToArray())
        {
            // An earlier message may have stopped the machine or left the scene.
            if (!Scenes.FindAll<LocalSceneContext>().Any(context => context.FSM == machine && machine.IsRun)) machine = Reopen(game, scene);
            // No time passes, so that no state changes by itself.
            game.World.Step(0);
            Try(() => Enter(machine, way));
            var from = machine.CurrentState;
            Try(() => Publish.MakeGenericMethod(message).Invoke(null, [Make(message)]));
            var to = machine.CurrentState;
            // Skips messages that stop the machine or change nothing, and states that Enter could
            // not reach or that moved on at once.
            if (!machine.IsRun || to == from || from.Name != way[^1]) continue;
            // From "Root/Main/Shop" to "Root/Main" counts as "back". The slash keeps
            // "Root/MainMenu" from counting as below "Root/Main".
            var isBack = from.Path.StartsWith(to.Path + '/', StringComparison.Ordinal);
            ways.Add((from.Name, isBack ? "back" : to.Name, message.Name.Replace("Message", "")));
        }
        foreach (var (_, text) in game.World.Lines)
            if (text.Contains(nameof(KeyNotFoundException)) && text.Contains("state")) missing.Add(text);
        Assert.True(missing.Count == 0, string.Join('\n', missing));

        var section = $"## {scene.Split('-')[0]}\n\n" + string.Concat(ways.GroupBy(way => way.From).Select(Line));
        var page = File.ReadAllText(Path.Combine(TestWorld.ContentFolder, "../src/Game/Flows/Ways.md")).ReplaceLineEndings("\n");
        // The section ends with a line break, and one more is demanded after it, so a surplus list
        // line in the page is noticed too. The break added to the page lets its last section
        // match.
        Assert.True(ways.Count == 0 || $"{page}\n".Contains($"{section}\n"), $"src/Game/Flows/Ways.md is outdated. This section is right:\n\n{section}");
    }

    private static string Line(IGrouping<string, (string From, string To, string Message)> window) =>
        $"- **{window.Key}**: {string.Join(", ", window.GroupBy(way => way.To, (to, ways) => $"{to} ({string.Join(", ", ways.Select(way => way.Message))})"))}\n";

    private static RootState Machine() => Scenes.FindAll<LocalSceneContext>().Single().FSM!;

    private static RootState Reopen(PlayedGame game, string scene)
    {
        game.GoTo(scene);
        return Machine();
    }

    private static IEnumerable<State> Below(State state) => state.Children.SelectMany(child => Below(child).Prepend(child));

    /// <summary>
    /// Drops the name of the root, because Enter starts at the machine itself: "Root/Main/Shop"
    /// becomes "Main", "Shop".
    /// </summary>
    private static string[] WayTo(State state) => state.Path.Split('/')[1..];

    private static void Enter(RootState machine, string[] way)
    {
        State state = machine;
        foreach (var name in way)
        {
            state.PushState(name);
            state = state.Children.First(child => child.Name == name);
        }
    }

    /// <summary>Makes a message with default values; texts are empty, not null.</summary>
    private static object Make(Type message)
    {
        // Takes the longest constructor, so that as many values as possible are set.
        var make = message.GetConstructors().OrderBy(constructor => constructor.GetParameters().Length).Last();
        // The order of the cases matters: a default of null does not match the first one, so an
        // optional text still becomes "".
        return make.Invoke([.. make.GetParameters().Select(parameter => parameter switch
        {
            { HasDefaultValue: true, DefaultValue: { } value } => value,
            { ParameterType: var type } when type == typeof(string) => "",
            { ParameterType: { IsValueType: true } type } => Activator.CreateInstance(type),
            _ => null,
        })]);
    }

    /// <summary>Logs errors instead of failing: many handlers cannot work with an empty message.</summary>
    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Exception(error, "State");
        }
    }
}
