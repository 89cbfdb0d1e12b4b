using System.Reflection;
using Amberlyn.Startup;

namespace Amberlyn.Tests.Flows;

/// <summary>States are found by text: every way that a message opens in any scene must lead to a state that is there.</summary>
public sealed class StateNameTests
{
    private static readonly MethodInfo Publish = typeof(MessageRouter).GetMethod(nameof(MessageRouter.Publish))!;

    public static TheoryData<string> GameScenes() => [.. TemplateNames.In(Scenes.Folder).Except(["Loading", KernelApplication.SceneName])];

    [Theory]
    [MemberData(nameof(GameScenes))]
    public void EveryMessageLeadsToAStateThatIsThere(string scene)
    {
        var missing = new SortedSet<string>();
        using var game = new PlayedGame(scene);
        game.Expect("");
        var machine = Machine();
        foreach (var (way, message) in Below(machine).SelectMany(state => state.MessageTypes.Select(type => (WayTo(state), type))).ToArray())
        {
            if (!Scenes.FindAll<LocalSceneContext>().Any(context => context.FSM == machine && machine.IsRun)) machine = Reopen(game, scene);
            // Time stands, so that nothing leaves the scene by itself.
            game.World.Step(0);
            Try(() => Enter(machine, way));
            Try(() => Publish.MakeGenericMethod(message).Invoke(null, [Make(message)]));
        }
        foreach (var (_, text) in game.World.Lines)
            if (text.Contains(nameof(KeyNotFoundException)) && text.Contains("state")) missing.Add(text);
        Assert.True(missing.Count == 0, string.Join('\n', missing));
    }

    private static RootState Machine() => Scenes.FindAll<LocalSceneContext>().Single().FSM!;

    private static RootState Reopen(PlayedGame game, string scene)
    {
        game.GoTo(scene);
        return Machine();
    }

    private static IEnumerable<State> Below(State state) => state.Children.SelectMany(child => Below(child).Prepend(child));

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

    /// <summary>An empty record; the names it lacks are empty texts.</summary>
    private static object Make(Type message)
    {
        var make = message.GetConstructors().OrderBy(constructor => constructor.GetParameters().Length).Last();
        return make.Invoke([.. make.GetParameters().Select(parameter => parameter switch
        {
            { HasDefaultValue: true, DefaultValue: { } value } => value,
            { ParameterType: var type } when type == typeof(string) => "",
            { ParameterType: { IsValueType: true } type } => Activator.CreateInstance(type),
            _ => null,
        })]);
    }

    /// <summary>Other errors don't count: the records are empty.</summary>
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
