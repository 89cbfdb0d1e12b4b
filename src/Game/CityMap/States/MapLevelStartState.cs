namespace Amberlyn.CityMap.States;

/// <summary>The card of the chosen level.</summary>
public sealed class MapLevelStartState() : WindowState(FormNames.LevelStart, hidesCounters: true)
{
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    /// <summary>Without a life, the lives open over the card.</summary>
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
