using Amberlyn.CityMap;
using Amberlyn.CityMap.Pins;
using Amberlyn.CityMap.States;
using Amberlyn.Data;

namespace Amberlyn.Tests.Flows;

/// <summary>Runs the state machine of the city map with empty windows.</summary>
internal sealed class MapFlow : Flow
{
    /// <param name="before">Called before the map opens, to change the player's progress.</param>
    public MapFlow(Action<MapFlow>? before = null) : base(ContextId.Map)
    {
        Locator.RegisterSingleton<MapSceneSystem>();
        Inject();
        World.Content.Add(MapLevel.Template, MapLevelTemplate.Create);
        Map = CityTemplate.Map(Instance.CurrentCity);
        Scenes.Create("Map").Add(Map);
        Locator.Resolve<MapSceneSystem>()!.MapView = Map;
        before?.Invoke(this);
        Locator.Resolve<MapSceneSystem>()!.Awake();
        Machine = MapMachine.Build(Context);
        Machine.StateChanged += (_, state) =>
        {
            if (!state.Name.EndsWith("_MapSequence", StringComparison.Ordinal) && state.Parent?.Name == "Main") Shown.Add(state.Name);
        };
        Machine.Run("Root");
        // Wait for the animation of the first level's pin.
        Run(5);
    }

    public MapView Map { get; }

    public int PassCount => Locator.Resolve<MapSceneSystem>()!.PassCount;

    /// <summary>Names of the child states of "Main", in the order in which they became current. Nearly all of them show a window.</summary>
    public List<string> Shown { get; } = [];

    /// <summary>Shows the counter to which new passes fly.</summary>
    public void ShowPassCounter() => Canvas.Add(new UiNode().With(new Identity("UI_PassesPanel", "PassImage")));
}
