using Amberlyn.Data.Progress;
using Amberlyn.Startup;
using Amberlyn.Tutorials;

namespace Amberlyn.CityMap.States;

/// <summary>Builds the flow of a visit to the map: the results of the level just played, lessons, news, and then the player's taps.</summary>
public static class MapMachine
{
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IBonusLevelsDataProvider _bonusLevelsDataProvider = null!;
    [StaticInject] private static MapSceneSystem _mapSceneSystem = null!;
    [StaticInject] private static ITutorialService _tutorialService = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;

    public static RootState Build(SceneContext context)
    {
        var root = new MapRootState();
        var main = new MapMainState(root);
        var (shop, support) = (new MapShopState(), new PromoSupportState());
        StateBuilderUtility.AddSettingsConcretes(context);
        StateBuilderData.AddContextConcretes(context, new Dictionary<StateTypes, StateBuilderData.BuilderState>
        {
            [StateTypes.PromoPopUp] = new PromoPopUpState(),
            [StateTypes.PromoSupport] = support,
            [StateTypes.MapSuggestSocial] = new MapSuggestSocialLoginState(),
            [StateTypes.MapShop] = shop,
            [StateTypes.LevelStart] = new MapLevelStartState(),
            [StateTypes.PromoGifts] = new PromoGiftsState(),
            [StateTypes.SuggestLoadCloudSaves] = new MapSuggestLoadCloudSavesState(),
            [StateTypes.ShopOpeningRewards] = new ShopOpeningRewardsState(),
            [StateTypes.LevelPackLocked] = new MapLevelPackLockedState(),
            [StateTypes.LevelsComingSoon] = new LevelsComingSoonState(),
            [StateTypes.AchievementsWindow] = new AchievementsWindowState(),
            [StateTypes.AchievementsNotification] = new AchievementsNotificationState(),
            [StateTypes.GlobalMapWindow] = new GlobalMapWindowState(),
            [StateTypes.SegmentRewards] = new SegmentRewardsState(),
            [StateTypes.AppUpgradeRewards] = new AppUpgradeRewardsState(),
            [StateTypes.DailyTasksCompleted] = new DailyTasksCompletedState(),
            [StateTypes.CompletedLevelRewards] = new CompletedLevelRewardsState(),
        });
        return new StateMachineBuilder("MapContext")
            .State("Root").Concrete(root)
                .Message<MapCreatedMessage>((state, message) =>
                    LocalSceneContext.Begin(_mapSceneSystem.MapView!.Node, () => Reveal(state, root, message)))
                .CompletedLevelRewardsState()
                .PassAnimationState()
                .LevelAnimationsState()
                .SegmentRewardsState_MapSequence()
                .SegmentRewardsState()
                .NewPackAnimationState()
                .AfterNewPackLevelAnimationsState()
                .NarrativeState()
                // Add the lessons of this city after the common ones: those that are added last receive messages first.
                .State("Tutorial").Concrete(_tutorialService.CreateTutorial(TutorialScopes.MapCommon))
                .Concrete(_tutorialService.CreateTutorial(TutorialScopes.Map))
                    .Enter(state => state.PushState("Main"))
                    .State("Main").Concrete(main)
                        .Enter(main.Arrive)
                        .Update(main.Poll)
                        .Message<HasCompletedDeliveryMessage>((_, _) => _mapSceneSystem.DeliveryCompleted = true)
                        .Message<ChooseLevelMessage>((state, message) => MapMainState.ChooseLevel(state, message.Level))
                        .Message<ChooseStartPackLevelMessage>((state, _) => state.PushState(StateTypes.LevelPackLocked))
                        .Message<OpenBankMessage>((state, message) => state.PushState(StateBuilderUtility.GemsOr(StateTypes.Bank, message)))
                        .Message<OpenLivesStatusMessage>((state, _) => state.PushState(StateTypes.LivesStatus))
                        .Message<OpenSettingsMessage>((state, _) => state.PushState(StateTypes.Settings))
                        .Message<OpenPromoMessage>((state, _) =>
                        {
                            // Ignore offers during a lesson. They are shown with the news after it.
                            if (_tutorialService.CountActiveTutorials() == 0) state.PushState(StateTypes.PromoPopUp);
                        })
                        .Message<OpenDeliveryMessage>((state, _) => state.PushState(StateTypes.DeliveryComplete))
                        .Message<OpenPromoSupportMessage>((state, _) =>
                        {
                            if (_mapDataProvider.SupportPromoNeededId() is not { Length: > 0 } offer) return;
                            support.SupportPromoNeeded = offer;
                            state.PushState(StateTypes.PromoSupport);
                        })
                        .Message<SocialLoginMessage>((state, _) => state.PushState(nameof(SocialStateNames.SocialLogin)))
                        .Message<LoadShopMessage>((state, _) => state.PushState(StateTypes.ShopUpgrades))
                        .Message<OpenSegmentMessage>((state, _) => state.PushState(StateTypes.WaitMapShopPresented))
                        .Message<ChooseShopMessage>((state, message) =>
                        {
                            shop.ShopIndex = message.ShopIndex;
                            state.PushState(StateTypes.MapShop);
                        })
                        .Message<LevelsComingSoonMessage>((state, _) => state.PushState(StateTypes.LevelsComingSoon))
                        .Message<TakeRewardsDailyTaskMessage>((state, _) =>
                        {
                            state.PushState(StateTypes.DailyTasksCompleted);
                            MessageRouter.Publish(new ApplyNextDailyTaskMessage());
                        })
                        .Message<ShowGlobalMapWindowMessage>((state, _) => state.PushState(StateTypes.GlobalMapWindow))
                        .Message<OpenAchievementsWindowMessage>((state, _) => state.PushState(StateTypes.AchievementsWindow))
                        .Message<LoadGlobalMapMessage>((_, _) => ScreenFader.GoTo("GlobalMap"))
                        .Message<LoadLobbyMapMessage>((_, _) => ScreenFader.GoTo("Lobby"))
                        .AppUpgradeRewardsState_MapSequence()
                        .AppUpgradeRewardsState()
                        .AchievementsNotificationState_MapSequence()
                        .AchievementsNotificationState()
                        .MapShopState_MapSequence()
                        .MapShopState()
                        .DeliveryCompleteState_MapSequence()
                        .DeliveryCompleteState()
                        .UpgradesShopState_MapSequence()
                        .UpgradesShopState(fromGameContext: false)
                        .PromoPopUpState_MapSequence()
                        .PromoPopUpState()
                        .PromoSupportState_MapSequence()
                        .PromoSupportState()
                        .LevelStartState_MapSequence()
                        .LevelStartState()
                        .DailyTasksCompletedState()
                        .WaitMapShopPresentedState()
                        .MapShopGoldState(livesStatusAvailable: true)
                        .PromoGiftsState()
                        .LivesStatusState(useBoostersShopGold: true)
                        .ShopOpeningRewardsState()
                        .LevelPackLockedState()
                        .SettingsState()
                        .SocialState(SocialStateNames.SuggestSocialLogin)
                        .SuggestLoadCloudSavesState()
                        .AchievementsWindowState()
                        .LevelsComingSoonState()
                        .UpgradesShopGoldState()
                        .ShopGoldState_FromBoosters()
                        .GlobalMapWindowState()
                        .DeliveryCompletedGoldState()
                        .RateUsState()
                        .NotEnoughGemsState()
                    .End()
                .End()
            .End()
            .Build();
    }

    /// <summary>Shows the map when its pins and pictures are ready, and begins with the rewards of the level just played.</summary>
    private static async Task Reveal(State state, MapRootState root, MapCreatedMessage message)
    {
        root.OnMapCreated(message.Levels ?? []);
        var pictures = World.Content.Preload(_mapSceneSystem.MapView!.Node);
        await Wait.Until(() => pictures.IsDone);
        ScreenFader.FadeOut();
        _bonusLevelsDataProvider.CheckBonusLevelDone();
        _bonusLevelsDataProvider.UpdateAvailableBonusLevels(_gameInstance.CurrentCity);
        await Wait.Frame();
        state.PushState(_gameInstance.CurrentCompletelLevelReward.Count > 0 ? StateTypes.CompletedLevelRewards : StateTypes.PassAnimation);
    }
}
