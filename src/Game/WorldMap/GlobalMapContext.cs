using Amberlyn.Startup;

namespace Amberlyn.WorldMap;

/// <summary>Runs the world map, on which the player chooses a city.</summary>
public sealed class GlobalMapContext : LocalSceneContext
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    protected override void OnInitialized()
    {
        PrepareContext();
        _gameInstance.CurrentContext = ContextId.GlobalMap;
    }

    protected override void StartContext() => Begin(async () =>
    {
        await ExecuteContext();
        FSM!.Run("Root");
    });

    protected override RootState BuildStateMachine() => new StateMachineBuilder(nameof(GlobalMapContext))
        .State("Root")
            .Enter(state =>
            {
                MessageRouter.Publish(new StartPlaylistMessage(Consts.Playlists.Map));
                state.PushState("Main");
                ScreenFader.FadeOut();
            })
            .State("Main")
                .Message<LoadMapMessage>((_, message) => StateBuilderUtility.LoadMap(preload: message.CityId))
                .Message<BackMessage>((_, _) => StateBuilderUtility.LoadMap())
            .End()
        .End()
        .Build();
}
