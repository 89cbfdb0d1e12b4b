namespace Amberlyn.Progress;

public interface IPromotionsDataProvider : IService
{
    bool PromotionsUnlocked { get; }
}
