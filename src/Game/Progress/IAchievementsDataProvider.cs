namespace Amberlyn.Progress;

public interface IAchievementsDataProvider : IService
{
    /// <summary>For developers: brings every achievement to one step before its next grade.</summary>
    void ChargeAchievements();
}
