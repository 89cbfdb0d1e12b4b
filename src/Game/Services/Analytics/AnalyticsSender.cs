using Amberlyn.Progress;

namespace Amberlyn.Services;

/// <summary>Speaks to one network.</summary>
public interface IAnalyticsSender : IService
{
    void Init();

    /// <summary>Each tells of a purchase in its own way.</summary>
    void IAPTransactionEvent(StoreProduct product);
}

/// <summary>What they can say of the player.</summary>
public abstract class AnalyticsSender : IAnalyticsSender
{
    [StaticInject] private static IGameInstance _gameInstance = null!;
    [StaticInject] private static IMapDataProvider _mapDataProvider = null!;
    [StaticInject] private static ICommonDataProvider _commonDataProvider = null!;

    protected static string LevelId => _mapDataProvider.GetLastComleteLevelID(_gameInstance.CurrentCity);

    protected static int LevelsCompletedCount => _mapDataProvider.GetCompletedTiersCountOverall(_gameInstance.CurrentCity);

    /// <summary>While a purchase is told, those before it.</summary>
    protected static int ProductsPurchasedCount => _commonDataProvider.IAPsBoughtCount;

    protected static string PurchasePlace => $"{_gameInstance.CurrentContext}";

    public virtual void Init() { }

    public abstract void IAPTransactionEvent(StoreProduct product);

    /// <summary>Without the name of the game before it.</summary>
    protected static string GetShortId(StoreProduct product) => product.Id[(product.Id.LastIndexOf('.') + 1)..];
}
