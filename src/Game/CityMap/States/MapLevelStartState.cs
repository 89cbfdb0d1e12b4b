namespace Amberlyn.CityMap.States;

/// <summary>Shows the card of the chosen level.</summary>
public sealed class MapLevelStartState() : WindowState(FormNames.LevelStart, hidesCounters: true)
{
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    /// <summary>Starts the chosen level, or opens the window of the lives if the player has none.</summary>
    public static void TryPlayChosenLevel(State state)
    {
        if (_commonDataProvider.Lives == 0)
        {
            state.PushState(StateTypes.LivesStatus);
            return;
        }
        World.Sound.Play(Consts.Sounds.StartGame);
        World.Sound.FadeMusic(0, 0.3f);
        ScreenFader.GoTo("Game");
    }

    protected override void Skip() => MessageRouter.Publish(new PlayChosenLevelMessage());
}
