using Amberlyn.Data.Balance;

namespace Amberlyn.Services;

/// <summary>There is no store yet: nothing can be bought.</summary>
[RegisterSingleton(typeof(IIAPService))]
public sealed class IAPService : IIAPService
{
    [StaticInject] private static IDataService _dataService = null!;

    public bool Initialized => false;

    public void Init() { }

    public void InitProducts() { }

    public IAPData? GetIAPData(string id) => _dataService.IAPsData.IAPs.FirstOrDefault(product => product.Id == id);

    public string? GetPrice(string id) => null;

    public void BuyProduct(string id) => Scenes.Background.Run(async () =>
    {
        await Wait.Frame();
        MessageRouter.Publish(new PurchaseFailMessage(id, "PurchasingUnavailable"));
    });
}
