using Amberlyn.Data.Progress;

namespace Amberlyn.Services;

/// <summary>Sends events to one analytics network.</summary>
public interface IAnalyticsSender : IService
{
    void Init();

    /// <summary>Sends the event of a purchase, with the parameters that this network expects.</summary>
    void IAPTransactionEvent(StoreProduct product);
}

/// <summary>Base of the senders, with facts about the player that their events contain.</summary>
public abstract class AnalyticsSender : IAnalyticsSender
{
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    protected static string LevelId => _mapDataProvider.GetLastComleteLevelID(_gameInstance.CurrentCity);

    protected static int LevelsCompletedCount => _mapDataProvider.GetCompletedTiersCountOverall(_gameInstance.CurrentCity);

    /// <summary>Number of the player's purchases. The one that is just being reported does not count yet.</summary>
    protected static int ProductsPurchasedCount => _commonDataProvider.IAPsBoughtCount;

    protected static string PurchasePlace => $"{_gameInstance.CurrentContext}";

    public virtual void Init() { }

    public abstract void IAPTransactionEvent(StoreProduct product);

    /// <summary>Returns the last part of a product's id, for example "set_1" for "com.corvane.amberlyn.set_1".</summary>
    protected static string GetShortId(StoreProduct product) => product.Id[(product.Id.LastIndexOf('.') + 1)..];
}
