using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>What levels ask for. -1 stands for the current segment, level or tier.</summary>
public interface ILevelDataProvider : IService
{
    IReadOnlyDictionary<string, OrderData> GetDeclaredOrders(string cityId, int segmentIndex = -1);

    /// <summary>None when the shop has no such order.</summary>
    OrderData? GetOrderData(string cityId, string orderId, int segmentIndex = -1);

    LevelParametersData GetLevelParameters(string cityId, int segmentIndex = -1, int levelIndex = -1, int tierIndex = -1);
}
