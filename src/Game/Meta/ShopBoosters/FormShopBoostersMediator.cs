using Amberlyn.Level.Boosters;

namespace Amberlyn.Meta.ShopBoosters;

public sealed class FormShopBoostersMediator : FormMediator<FormShopBoosters>
{
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IBoostersProvider _boostersProvider = null!;

    /// <summary>Returns the window from which the player has come to buy the booster, for analytics.</summary>
    private static BoosterScreenId ScreenOf(string boosterId) => _gameInstance.CurrentContext switch
    {
        ContextId.Map => BoosterScreenId.StartLevel,
        ContextId.Game when boosterId == Consts.Boosters.Macaron => BoosterScreenId.GameScreen,
        ContextId.Game => Scenes.FindTag("Respawn") is null ? BoosterScreenId.Pause : BoosterScreenId.Restart,
        _ => BoosterScreenId.Unknown,
    };

    protected override void OnFormOpen()
    {
        Hear<string>(View, nameof(View.BuyBoosterEvent), Buy);
        var id = _gameInstance.CurrentBooster ?? "";
        if (_boostersProvider.GetBoosterData(id) is not { } data) return;
        View.Init(id, World.Terms.Translate(data.Title) ?? "You have found an easter egg!", UIBoostersInfoPanel.Describe(data), data.Count,
            _boostersProvider.GetBoosterPrice(id));
    }

    protected override void OnFormOpened() => MessageRouter.Publish(new ShopBoostersOpenedMessage(View.BoosterId));

    private static void Buy(string id)
    {
        if (!_boostersProvider.TryBuyBooster(id))
        {
            MessageRouter.Publish(new OpenBankMessage("booster", UseNotEnoughGemsForm: true));
            return;
        }
        MessageRouter.Publish(new BoosterAccrualMessage(id, ScreenOf(id), AccrualType.Purchase));
        World.Sound.Play(Consts.Sounds.UpgradeBuy);
        MessageRouter.Publish(new BackMessage());
    }

    [Sample(FormNames.ShopBoosters)]
    internal static void ShowSample()
    {
        _gameInstance.CurrentBooster = Consts.Boosters.SuperIron;
        UIManager.CreateForm(FormNames.ShopBoosters)!.Open();
    }
}
