namespace Amberlyn.Startup;

/// <summary>Runs a scene that only shows itself.</summary>
internal sealed class PlainContext(ContextId id, string playlist) : LocalSceneContext
{
    [StaticInject] private static IGameInstance _gameInstance = null!;

    /// <summary>Where Escape leads; none: nowhere.</summary>
    public Action? Back { get; init; }

    public static void GoToMap() => ScreenFader.GoTo(_gameInstance.CurrentMap);

    protected override void OnInitialized()
    {
        PrepareContext();
        _gameInstance.CurrentContext = id;
    }

    protected override void StartContext() => Begin(async () =>
    {
        await ExecuteContext();
        FSM!.Run("Root");
    });

    protected override RootState BuildStateMachine() => new StateMachineBuilder(id.ToString())
        .State("Root")
            .Enter(_ =>
            {
                MessageRouter.Publish(new StartPlaylistMessage(playlist));
                ScreenFader.FadeOut(duration: 0.3f);
            })
            .Message<BackMessage>((_, _) => Back?.Invoke())
        .End()
        .Build();
}
