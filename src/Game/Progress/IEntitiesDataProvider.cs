using Amberlyn.Data.Balance;

namespace Amberlyn.Progress;

/// <summary>The stations of the shops and what the player has made of them.</summary>
public interface IEntitiesDataProvider : IService
{
    /// <summary>By product; -1 stands for the current segment and for any level.</summary>
    IReadOnlyDictionary<string, ProductionData> GetAvailableProductions(string cityId, int segmentIndex = -1, int levelIndex = -1);
}
