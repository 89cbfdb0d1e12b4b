using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>What levels ask for and give. -1 stands for the current segment, level or tier.</summary>
public interface ILevelDataProvider : IService
{
    IReadOnlyDictionary<string, OrderData> GetDeclaredOrders(string cityId, int segmentIndex = -1);

    /// <summary>None when the shop has no such order.</summary>
    OrderData? GetOrderData(string cityId, string id, int segmentIndex = -1);

    /// <summary>None, with a warning, when there is no such level.</summary>
    LevelData? GetLevelData(string cityId, int segmentIndex = -1, int levelIndex = -1);

    LevelTierData GetLevelTierData(string cityId, int segmentIndex = -1, int levelIndex = -1, int levelTierIndex = -1);

    LevelParametersData GetLevelParameters(string cityId, int segmentIndex = -1, int levelIndex = -1, int levelTierIndex = -1);
}
