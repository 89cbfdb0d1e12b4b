namespace Amberlyn.Flows;

/// <summary>
/// Recipes for the windows of the city map, except those that open one after the other on arrival (<c>MapSequence</c>) or after a level
/// (<c>AfterLevel</c>).
/// </summary>
public static partial class StateBuilderUtility
{
    public static StateBuilder<TParent> LevelStartState<TParent>(this StateBuilder<TParent> builder) => builder.Window(StateTypes.LevelStart)
        .Message<PlayChosenLevelMessage>((state, _) => CityMap.States.MapLevelStartState.TryPlayChosenLevel(state))
        .PopOnBack()
        .Message<OpenBankMessage>((state, message) => state.ChangeState(GemsOr(StateTypes.Bank, message)))
        .Message<OpenLivesStatusMessage>((state, _) => state.ChangeState(StateTypes.LivesStatus))
        .Message<OpenShopBoostersMessage>(PushBoosterShop)
        .Message<OpenSettingsMessage>((state, _) => state.ChangeState(StateTypes.Settings))
        .Message<LoadShopMessage>((state, _) => state.Parent!.PushState(StateTypes.ShopUpgrades))
        .SettingsState()
        .MapShopGoldState(livesStatusAvailable: false)
        .LivesStatusState(useBoostersShopGold: false)
        .ShopBoostersState()
        .ShopGoldState_FromBoosters()
        .NotEnoughGemsState()
        .End();

    /// <param name="useBoostersShopGold">
    /// Whether the plus button opens <c>Bank_FromBoosters</c> instead of <c>Bank</c>. Only <c>Bank_FromBoosters</c> can lead back to this window.
    /// </param>
    public static StateBuilder<TParent> LivesStatusState<TParent>(this StateBuilder<TParent> builder, bool useBoostersShopGold) => builder
        .Window(StateTypes.LivesStatus)
        .Message<BuyLivesMessage>((_, message) => _commonDataProvider.BuyLives(message))
        .Message<OpenBankMessage>((state, _) => state.ChangeState(useBoostersShopGold ? StateTypes.Bank_FromBoosters : StateTypes.Bank))
        .Message<OpenSettingsMessage>((state, _) => state.TryChangeState(StateTypes.Settings))
        .Message<BackMessage>((state, _) =>
        {
            // In a level, this window opened because the player had no life for a new try. Now there is one, so start the level again.
            if (IsInLevel && _commonDataProvider.Lives >= 1 && state.Parent!.Name is nameof(StateTypes.GameOverLose) or nameof(StateTypes.GamePause))
            {
                // Deselect the boosters chosen in the pause window, so that they are not used up.
                _boostersProvider.ClearSelectedBoosters();
                state.Parent!.ChangeState(StateTypes.RestartGame);
            }
            else state.PopState();
        })
        .End();

    public static StateBuilder<TParent> MapShopGoldState<TParent>(this StateBuilder<TParent> builder, bool livesStatusAvailable) => builder
        .ShopGoldTemplate(StateTypes.Bank)
        .Message<OpenLivesStatusMessage>((state, _) =>
        {
            if (livesStatusAvailable) state.ChangeState(StateTypes.LivesStatus);
        })
        .End();

    public static StateBuilder<TParent> UpgradesShopGoldState<TParent>(this StateBuilder<TParent> builder) =>
        builder.ShopGoldTemplate(StateTypes.Bank_FromUpgrades).End();

    public static StateBuilder<TParent> DeliveryCompletedGoldState<TParent>(this StateBuilder<TParent> builder) =>
        builder.ShopGoldTemplate(StateTypes.Bank_FromDelivery).End();

    /// <summary>Keeps the map's counters usable above this window: their plus buttons open the bank and the lives, which lead back to it.</summary>
    internal static StateBuilder<StateBuilder<TParent>> UnderCounters<TParent>(this StateBuilder<StateBuilder<TParent>> window) => window
        .Message<OpenBankMessage>((state, _) => state.PushState(StateTypes.Bank))
        .Message<OpenLivesStatusMessage>((state, _) => state.PushState(StateTypes.LivesStatus))
        .Message<ChooseLevelMessage>((state, message) =>
        {
            // The player has chosen a level in a window above this one, for example in the one with the lives. Close this window too. If no other
            // window is left, open the level's card.
            MessageRouter.Publish(new BackMessage());
            if (state.Root.CurrentState is { Name: "Main" } main) CityMap.States.MapMainState.ChooseLevel(main, message.Level);
        })
        .MapShopGoldState(livesStatusAvailable: false)
        .LivesStatusState(useBoostersShopGold: false);

    public static StateBuilder<TParent> SuggestLoadCloudSavesState<TParent>(this StateBuilder<TParent> builder) => builder
        .Window(StateTypes.SuggestLoadCloudSaves)
        .Enter(_ => _mapSceneSystem!.CloudSavesLoaded = false)
        .Message<ConfirmOkMessage>((_, _) => Flows.SocialState.ApplyCloudSaves())
        .Message<ConfirmCancelMessage>((state, _) =>
        {
            _gameInstance.CloudSavesRejected = true;
            state.PopState();
        })
        .End();

    public static StateBuilder<TParent> LevelPackLockedState<TParent>(this StateBuilder<TParent> builder) => builder
        .Window(StateTypes.LevelPackLocked)
        .PopOnBack()
        .Message<OpenBankMessage>((state, message) => state.ChangeState(GemsOr(StateTypes.Bank, message)))
        .Message<OpenLivesStatusMessage>((state, _) => state.ChangeState(StateTypes.LivesStatus))
        .Message<OpenSettingsMessage>((state, _) => state.ChangeState(StateTypes.Settings))
        .End();

    public static StateBuilder<TParent> AchievementsWindowState<TParent>(this StateBuilder<TParent> builder) => builder
        .Window(StateTypes.AchievementsWindow)
        .UnderCounters()
        .Message<BackMessage>((state, _) =>
        {
            state.PopState();
            // A notification on arrival at the map may have opened this window. The next notification or window appears only after this message.
            MessageRouter.Publish(new AchievementNotificationsShownMessage());
        })
        .End();

    public static StateBuilder<TParent> LevelsComingSoonState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.LevelsComingSoon).UnderCounters().PopOnBack().End();

    public static StateBuilder<TParent> GlobalMapWindowState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.GlobalMapWindow).UnderCounters().PopOnBack().End();

    public static StateBuilder<TParent> DailyTasksCompletedState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.DailyTasksCompleted).PopOnBack().End();

    public static StateBuilder<TParent> PromoGiftsState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.PromoGifts).PopOnBack().End();

    public static StateBuilder<TParent> ShopOpeningRewardsState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.ShopOpeningRewards).PopOnBack().End();
}
