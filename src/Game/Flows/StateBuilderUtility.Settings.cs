namespace Amberlyn.Flows;

/// <summary>Recipes for the settings, the windows that they lead to, and other small windows.</summary>
public static partial class StateBuilderUtility
{
    private static SocialState Social => StateBuilderData.GetStateConcrete<SocialState>(StateTypes.Social)!;

    /// <summary>Registers the windows that the settings lead to. Every scene with settings calls it.</summary>
    public static void AddSettingsConcretes(SceneContext context) =>
        StateBuilderData.AddContextConcretes(context, new Dictionary<StateTypes, StateBuilderData.BuilderState>
        {
            [StateTypes.Social] = new SocialState(),
            [StateTypes.ChangeLanguage] = new ChangeLanguageState(),
            [StateTypes.Privacy] = new PrivacyState(),
            [StateTypes.RateUs] = new RateUsState(),
        });

    /// <summary>Declares the settings and, beside them, the state to which "Sign in" leads.</summary>
    public static StateBuilder<TParent> SettingsState<TParent>(this StateBuilder<TParent> builder) => builder.Window(StateTypes.Settings)
        .PopOnBack()
        .Message<OpenBankMessage>((state, message) => state.TryChangeState(GemsOr(StateTypes.Bank, message)))
        .Message<OpenLivesStatusMessage>((state, _) => state.TryChangeState(StateTypes.LivesStatus))
        .Message<SocialLoginMessage>((state, _) => state.ChangeState(nameof(SocialStateNames.SocialLogin)))
        .Message<RateGameMessage>((state, _) => state.PushState(StateTypes.RateUs))
        .Message<ChangeLanguageMessage>((state, _) => state.PushState(StateTypes.ChangeLanguage))
        .Message<OpenPrivacyMessage>((state, _) => state.PushState(StateTypes.Privacy))
        .SocialState(SocialStateNames.SocialLogout)
        .ChangeLanguageState()
        .PrivacyState()
        .RateUsState()
        .End()
        .SocialState(SocialStateNames.SocialLogin);

    public static StateBuilder<TParent> ChangeLanguageState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.ChangeLanguage).PopOnBack().End();

    public static StateBuilder<TParent> PrivacyState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.Privacy).PopOnBack().End();

    public static StateBuilder<TParent> RateUsState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.RateUs).PopOnBack().End();

    public static StateBuilder<TParent> CompleteLevelsState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.CompleteLevels).PopOnBack().End();

    public static StateBuilder<TParent> SavesConsoleState<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.SavesConsole).PopOnBack().End();

    /// <summary>
    /// Asks whether to buy the missing coins with gems. The exchange is made by the window of upgrades, which is open behind this one.
    /// </summary>
    public static StateBuilder<TParent> CoinsExchangeState<TParent>(this StateBuilder<TParent> builder) => builder.Window(StateTypes.CoinsExchange)
        .Message<OpenBankMessage>((state, _) =>
        {
            var upgrades = state.Parent!;
            state.PopState();
            upgrades.ChangeState(StateTypes.Bank_FromUpgrades);
        })
        .Message<CoinsExchangeConfirmMessage>((state, _) => state.PopState())
        .PopOnBack()
        .End();

    public static StateBuilder<TParent> SocialState<TParent>(this StateBuilder<TParent> builder, SocialStateNames stateName)
    {
        var state = builder.State(stateName.ToString());
        return (stateName switch
        {
            SocialStateNames.SocialLogin => state.Concrete(StateTypes.Social)
                .Enter(_ => Social.Login())
                .Message<SocialLoginCompleteMessage>((login, _) => login.PopState()),
            SocialStateNames.SocialLogout => state.Concrete(StateTypes.Social)
                .Enter(_ => Social.Logout())
                .Message<SocialLogoutCompleteMessage>((logout, _) => logout.PopState()),
            SocialStateNames.SuggestSocialLogin => state.Concrete(StateTypes.MapSuggestSocial)
                .Message<ConfirmOkMessage>((question, _) => question.ChangeState(nameof(SocialStateNames.SocialLogin)))
                .Message<ConfirmCancelMessage>((question, _) => question.PopState()),
            _ => throw new ArgumentException($"Social state name '{stateName}' not found!"),
        }).End();
    }

    public static StateBuilder<TParent> PhotosessionWin<TParent>(this StateBuilder<TParent> builder) =>
        builder.Window(StateTypes.Photosession_GameOverWin).Enter(_ => LoadMap()).End();

    public static StateBuilder<TParent> PhotosessionPause<TParent>(this StateBuilder<TParent> builder) => builder
        .Window(StateTypes.Photosession_Pause)
        .PopOnBack()
        .Message<LoadLobbyMessage>((_, _) => LoadMap())
        .End();
}
