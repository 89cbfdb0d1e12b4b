using Amberlyn.Data.Balance;

namespace Amberlyn.Level;

/// <summary>The boosters that the player owns and may use.</summary>
public interface IBoostersProvider : IService
{
    BoostersData BoostersData { get; }

    void AddAvailableBooster(string id, int count);

    /// <summary>Those that may be given away.</summary>
    List<string> GetUnlockedBoosterIds();
}
