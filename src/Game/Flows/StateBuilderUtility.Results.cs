using Amberlyn.Level.States;

namespace Amberlyn.Flows;

/// <summary>Recipes for the windows that follow the end of a level.</summary>
public static partial class StateBuilderUtility
{
    private const float SilenceSeconds = 0.3f;

    public static StateBuilder<TParent> GameOverWinState<TParent>(this StateBuilder<TParent> builder) => builder.Window(StateTypes.GameOverWin)
        .Enter(_ =>
        {
            World.Sound.FadeMusic(0, SilenceSeconds);
            _gameInstance.LastGameWin = true;
        })
        .Message<ProcessExitGameMessage>((state, _) => state.ChangeState(StateTypes.ProcessExitGame))
        .Message<GameOverDoubleRewardsMessage>((state, _) => state.PushState(StateTypes.GameOverDoubleRewards))
        .GameOverDoubleRewardsState()
        .End();

    public static StateBuilder<TParent> GameOverDoubleRewardsState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.GameOverDoubleRewards).PopOnBack().End();

    public static StateBuilder<TParent> GameOverLoseState<TParent>(this StateBuilder<TParent> builder) => builder.Window(StateTypes.GameOverLose)
        .Enter(_ => World.Sound.FadeMusic(0, SilenceSeconds))
        .Message<ProcessExitGameMessage>((state, _) => state.ChangeState(StateTypes.ExitGame))
        .Message<UsedBoosterMessage>((state, _) =>
        {
            World.Sound.FadeMusic(1, SilenceSeconds);
            state.ChangeState(StateTypes.GameMain);
        })
        .Message<UseLastChanceMessage>(TakeLastChance)
        .Message<RestartGameMessage>((state, _) =>
        {
            if (_commonDataProvider.Lives < 1) state.PushState(StateTypes.LivesStatus);
            else state.ChangeState(StateTypes.RestartGame);
        })
        .Message<OpenBankMessage>((state, _) => state.PushState(StateTypes.Bank))
        .GameOverShopGoldState()
        .LivesStatusState(useBoostersShopGold: false)
        .End();

    public static StateBuilder<TParent> LastChanceState<TParent>(this StateBuilder<TParent> builder) => builder.Window(StateTypes.LastChance)
        .Message<UseLastChanceMessage>(TakeLastChance)
        .Message<OpenBankMessage>((state, _) => state.ChangeState(StateTypes.Bank_FromLastChance))
        .Message<BackMessage>((state, _) => state.ChangeState(StateTypes.LastChanceConfirmation))
        .NotEnoughGemsState()
        .Message<TutorialCompletedMessage>((_, message) => ShowLastChance(message.Id))
        .Message<TutorialDeactivatedMessage>((_, message) => ShowLastChance(message.Id))
        .End();

    public static StateBuilder<TParent> LastChanceConfirmationState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.LastChanceConfirmation)
            .Message<ConfirmOkMessage>((state, _) => state.ChangeState(StateTypes.GameOverLose))
            .Message<ConfirmCancelMessage>((state, _) => state.ChangeState(StateTypes.LastChance))
            .End();

    private static void TakeLastChance(State state, UseLastChanceMessage message)
    {
        var next = Play.ProcessLastChance(message);
        // The last chance could not be bought: stay in this window, where the player can still choose.
        if (next == StateTypes.GameOverLose) return;
        _gameSceneSystem.LastChangeProcessed = next == StateTypes.NotEnoughGems;
        state.ChangeState(next);
    }

    private static void ShowLastChance(string tutorial)
    {
        if (tutorial == GameLastChanceState.Lesson)
            StateBuilderData.GetStateConcrete<GameLastChanceState>(StateTypes.LastChance)!.CreateAndShowForm();
    }
}
